/*
 * Describes armour whose icon and preview follow the player's gender, which is asked for again at
 * each use instead of being stored with the record. One shared icon serves all owners and is
 * replaced when a load finds that the gender has changed.
 */
namespace MorvaneWorld.Data;

/// <summary>Armour, with separate models and icons per gender.</summary>
/// <param name="gender">Returns the player's current gender.</param>
public sealed class Armor(Func<Gender> gender, ItemIcons? icons = null) : Appearance(icons)
{
    private SharedIcon? icon;
    private Gender loadedFor;

    public IReadOnlyList<CombatEffect> Effects { get; init; } = [];

    public IReadOnlyList<UtilityEffect> UtilityEffects { get; init; } = [];

    public override ItemTypeIds GetItemType() => ItemTypeIds.Armors;

    public override string GetPreviewPath() =>
        $"{AssetsPaths.ROOT}/appearance/{nameof(Armor)}/{Slug}/preview_{Slug}_{gender()}.prefab".ToLowerInvariant();

    /// <summary>
    /// Built from the slug and gender alone, so an icon name set with OverrideIcon is not used for
    /// armour.
    /// </summary>
    public override string GetSpriteAddress() => $"icon_{Slug}_{gender().ToString().ToLowerInvariant()}";

    public override void LoadSprite(object owner, Action? onLoaded)
    {
        // Must run before the icon is reused below, or owners would keep getting the icon of the
        // previous gender. It releases the old icon for all owners, not just the caller.
        if (icon is not null && loadedFor != gender())
            UnloadGenderSprite();
        loadedFor = gender();
        // Without an icon provider this stays null, and the callback is not invoked.
        icon ??= Icons?.Share(this, GetSpriteAddress());
        icon?.Load(owner, sprite =>
        {
            Image = sprite;
            onLoaded?.Invoke();
        });
    }

    public override void UnloadSprite(object owner) => icon?.Release(owner);

    /// <summary>Releases the icon for all users.</summary>
    public void UnloadGenderSprite()
    {
        icon?.ReleaseAll();
        icon = null;
        Image = null;
    }
}
