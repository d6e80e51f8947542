using MorvaneWorld.Platform;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Story;

/// <summary>The characters of the story, by slug. An asset at <see cref="AssetsPaths.DialogNpcsListingPath"/>.</summary>
public sealed class DialogNpcsListing(IReadOnlyList<DialogNpcsListing.Npc> npcs)
{
    public Npc? GetDataForSlug(string slug) => npcs.FirstOrDefault(npc => npc.Slug == slug);

    /// <param name="SettingsPath">The address of its <see cref="CharacterSettings"/>.</param>
    public sealed record Npc(string Slug, string PrefabPath, string SettingsPath, string NameTerm);
}
