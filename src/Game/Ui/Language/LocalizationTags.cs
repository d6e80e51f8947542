namespace MorvaneWorld.Ui;

/// <summary>Localization keys that are composed of ids or names.</summary>
public static class LocalizationTags
{
    public static string GetBundleName(int bundleId) => Texts.Translate($"ITEMS/NAMES/BUNDLES/BUNDLE_{bundleId}");

    public static string GetBundleDescription(int bundleId) => Texts.Translate($"ITEMS/DESCRIPTIONS/BUNDLES/BUNDLE_{bundleId}");

    public static string GetBundleGroupName(string nameTag) => Texts.Translate("UI/PANELS/SHOP/GROUPS/" + nameTag.ToUpperInvariant());

    /// <summary>The season at the start of a slug, such as "s01", or null.</summary>
    public static string? GetSeasonSlug(string npcSlug) =>
        npcSlug is ['s', >= '0' and <= '9', >= '0' and <= '9', ..] ? npcSlug[..3] : null;
}
