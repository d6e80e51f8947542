using MorvaneWorld.Platform;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Story;

/// <summary>The characters of the story, season by season. Also an asset at <see cref="AssetsPaths.DialogNpcsListingPath"/>.</summary>
public sealed class DialogNpcsListing(params DialogNpcsListing.Season[] npcsBySeason)
{
    /// <summary>Stands in for a character who is unknown or not configured.</summary>
    public Npc Fallback => npcsBySeason[0].Npcs[0];

    /// <summary>Of two with the same slug, the one of the earlier season.</summary>
    public Npc? GetDataForSlug(string slug) => npcsBySeason.SelectMany(season => season.Npcs).FirstOrDefault(npc => npc.Slug == slug);

    public sealed record Season(string Slug, IReadOnlyList<Npc> Npcs);

    /// <param name="SettingsPath">The address of its <see cref="CharacterSettings"/>.</param>
    public sealed record Npc(string Slug, string PrefabPath, string SettingsPath, string NameTerm, bool Configured = true);
}
