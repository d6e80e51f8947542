namespace MorvaneWorld.Story;

/// <summary>The characters of the story by season. Also an asset at <see cref="AssetsPaths.DialogNpcsListingPath"/>.</summary>
public sealed class DialogNpcsListing(params SeasonDialogNpcsListing[] npcsBySeasonListing)
{
    /// <summary>Used instead of an unknown or unconfigured character.</summary>
    public DialogNpcListingData Fallback => npcsBySeasonListing[0].NpcsData[0];

    /// <summary>If seasons share a slug, returns the character of the first one.</summary>
    public DialogNpcListingData? GetDataForSlug(string slug) =>
        npcsBySeasonListing.SelectMany(season => season.NpcsData).FirstOrDefault(npc => npc.NpcSlug == slug);
}

public sealed record SeasonDialogNpcsListing(string SeasonSlug, IReadOnlyList<DialogNpcListingData> NpcsData);

/// <param name="SettingsPath">The address of its <see cref="CharacterSettings"/>.</param>
/// <param name="NameTag">The localization term of its name.</param>
public sealed record DialogNpcListingData(string NpcSlug, string PrefabPath, string SettingsPath, string NameTag, bool Configured = true);
