using MorvaneWorld.Data;
using MorvaneWorld.Platform;

namespace MorvaneWorld.Story;

/// <summary>The characters of the story by season. Also an asset at <see cref="AssetsPaths.DialogNpcsListingPath"/>.</summary>
public sealed class DialogNpcsListing(params DialogNpcsListing.Season[] npcsBySeason)
{
    /// <summary>Used instead of an unknown or unconfigured character.</summary>
    public Npc Fallback => npcsBySeason[0].Npcs[0];

    /// <summary>If seasons share a slug, returns the character of the first one.</summary>
    public Npc? GetDataForSlug(string slug) => npcsBySeason.SelectMany(season => season.Npcs).FirstOrDefault(npc => npc.Slug == slug);

    public sealed record Season(string Slug, IReadOnlyList<Npc> Npcs);

    /// <param name="SettingsPath">The address of its <see cref="CharacterSettings"/>.</param>
    public sealed record Npc(string Slug, string PrefabPath, string SettingsPath, string NameTerm, bool Configured = true);
}
