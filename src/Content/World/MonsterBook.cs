using MorvaneWorld.Combat;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Content.World;

/// <summary>Presentation settings of each monster. Statistics are in the catalogue.</summary>
public static class MonsterBook
{
    /// <summary>Her name and health bar fit between her hair and the cloud above it.</summary>
    private const float BelowHerCloud = 0.49f;

    public static IReadOnlyDictionary<string, MonsterSettings> Settings { get; } = new Dictionary<string, MonsterSettings>
    {
        ["gravegnaw"] = Monster("gravegnaw", shadow: 2, look: 1.1f),
        ["bellwretch"] = Monster("bellwretch", shadow: 2.4f, look: 1.6f),
        ["sexton_maw"] = Monster("sexton_maw", shadow: 4, look: 2.3f),
        ["ditch_hound"] = Monster("ditch_hound", shadow: 2.2f, look: 0.8f),
        ["thornback_sow"] = Monster("thornback_sow", shadow: 3.6f, look: 1.1f) with { Patches = SoonAfterEntrance },
        ["cellar_clicker"] = Monster("cellar_clicker", shadow: 2.4f, look: 0.6f),
        ["loomspinner"] = Monster("loomspinner", shadow: 3.4f, look: 1.2f, stepBack: 0.9f),
        ["pale_tenant"] = Ghost("pale_tenant", look: 1.7f),
        ["rain_widow"] = Ghost("rain_widow", look: 1.6f) with { HPBarOffset = new Vector3(0, BelowHerCloud, 0) },
        ["toll_keeper"] = Ghost("toll_keeper", look: 2.2f),
        ["gutterdrake"] = Monster("gutterdrake", shadow: 3, look: 1) with { Patches = SoonAfterEntrance },
        ["kilnback"] = Monster("kilnback", shadow: 4, look: 1.2f),
        ["bridge_lout"] = Monster("bridge_lout", shadow: 3, look: 1.9f),
        ["mossjaw"] = Monster("mossjaw", shadow: 3.6f, look: 1.6f, stepBack: 0.9f),
        ["grandfather_hill"] = Monster("grandfather_hill", shadow: 5.5f, look: 2.8f, stepBack: 1.4f),
    };

    /// <summary>For monsters whose first attack follows soon after their entrance.</summary>
    private static IReadOnlyList<BrainPatch> SoonAfterEntrance => [new AttackPatch { FirstAttackCooldownReduction = 0.65f }];

    /// <param name="shadow">Distance at which its shadow has faded, in metres.</param>
    /// <param name="look">Height of its eyes.</param>
    /// <param name="stepBack">Additional distance in metres for presentations and AR, so that the whole monster is visible.</param>
    private static MonsterSettings Monster(string slug, float shadow, float look, float stepBack = 0.5f) =>
        Monster(slug, shadow, look, stepBack, Framing.Of(slug));

    private static MonsterSettings Monster(string slug, float shadow, float look, float stepBack, Framing framing) => new()
    {
        TrophyImageAddress = "icon_trophy_" + slug,
        PositionOffset = new Vector3(0, 0, framing.Position.Z),
        OnMapDefeatedVfx = new(Poi.PoiEffects.Defeat),
        ShadowSize = shadow,
        PositionOffsetAR = new Vector3(0, 0, framing.Position.Z + stepBack),
        LookAtOffset = new Vector3(0, look, 0),
        HPBarOffset = new Vector3(0, framing.Top - framing.ChestHeight - 0.35f, 0),
        Footprint = new Footprint("footprint_" + slug, "footprint_highlighted_" + slug, Vector3.One),
    };

    /// <summary>Settings of ghosts, which leave nothing behind on the map.</summary>
    private static MonsterSettings Ghost(string slug, float look) =>
        Monster(slug, shadow: 1.6f, look) with { DespawnOnDefeated = true, DisableShadowImmediatelyAfterDefeat = true };
}
