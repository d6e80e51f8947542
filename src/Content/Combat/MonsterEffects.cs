using MorvaneWorld.Combat;
using MorvaneWorld.Content.Effects;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Encounter;
using MorvaneWorld.World;
using static MorvaneWorld.Content.Combat.Bursts;

namespace MorvaneWorld.Content.Combat;

/// <summary>Sounds and hit effects of monsters.</summary>
internal static class MonsterEffects
{
    /// <summary>Numbers that <c>PlayEffect</c> events in the movement tables refer to.</summary>
    private enum Cue
    {
        Threat = 1,
        HeavyWindUp = 2,
        FastWindUp = 3,
        Wounded = 4,
        Dying = 5,
        Falls = 6,
        Rises = 7,
    }

    /// <param name="Gravity">Negative for falling particles.</param>
    private sealed record HitMaterial(string Bright, string Dark, string HitSound, float Gravity = -9);

    private static readonly HitMaterial Blood = new("E0261E", "7A0E14", "sword_hit_flesh");
    private static readonly HitMaterial GraveBlood = new("B01840", "48102C", "sword_hit_flesh");
    private static readonly HitMaterial Ichor = new("C8E83C", "4C7C1C", "sword_hit_hard");
    private static readonly HitMaterial Mist = new("D8FFF8", "58C8C8", "sword_hit_flesh", Gravity: 1.5f);
    private static readonly HitMaterial Embers = new("FFD060", "C83810", "sword_hit_hard");
    private static readonly HitMaterial Earth = new("C8B48C", "54483C", "sword_hit_hard");

    /// <summary>Blood effects by monster. Monsters without an entry use red blood.</summary>
    private static readonly Dictionary<string, HitMaterial> HitMaterials = new()
    {
        ["gravegnaw"] = GraveBlood,
        ["bellwretch"] = GraveBlood,
        ["sexton_maw"] = GraveBlood,
        ["cellar_clicker"] = Ichor,
        ["loomspinner"] = Ichor,
        ["pale_tenant"] = Mist,
        ["rain_widow"] = Mist,
        ["toll_keeper"] = Mist,
        ["kilnback"] = Embers,
        ["mossjaw"] = Earth,
        ["grandfather_hill"] = Earth,
    };

    /// <summary>Starts generating the sounds and music of a fight, which are silent until then. Can be called from any thread.</summary>
    public static void Prepare(string slug)
    {
        foreach (var sound in Enum.GetValues<MonsterSound>())
            SoundAssets.Get(MonsterVoices.NameOf(slug, sound)).MakeReady();
        foreach (var sound in FightSounds.Events)
            sound.MakeReady();
        Soundtrack.PrepareFightMusic();
    }

    /// <param name="wound">The position of hits.</param>
    public static EncounterSpecialFxController For(string slug, Transform wound)
    {
        var material = HitMaterials.GetValueOrDefault(slug, Blood);
        return new()
        {
            Effects =
            [
                new((int)Cue.Threat, [], [Voice(MonsterSound.Taunt)]),
                new((int)Cue.HeavyWindUp, [], [Voice(MonsterSound.Attack), SoundAssets.Get("monster_wind_up")]),
                new((int)Cue.FastWindUp, [], [SoundAssets.Get("monster_lunge")]),
                new((int)Cue.Wounded, [], [Voice(MonsterSound.Wounded)]),
                new((int)Cue.Dying, [At(SwipeDirection.Up, Spray(material, 60, 1.3f, spread: 70))], [Voice(MonsterSound.Death)]),
                new((int)Cue.Falls, [new(() => Group("Dust", null, true, Dust).Object)], [SoundAssets.Get("monster_falls")]),
                new((int)Cue.Rises, [new(() => Group("Earth", null, true, Dust, Clods(60, 1)).Object)], [SoundAssets.GetForScene("monster_appears")]),
            ],
            BloodEffects = new(way => [new([At(way, Spray(material, 16, 0.8f))], [])]),
            SwordEffects = new(way =>
            [
                new([At(way, Flash("FFF0D0", 0.4f, 0.08f))], [Blow(material.HitSound, way)]),
                new([At(way, Spray(material, 22, 1.15f), Flash("FFD890", 0.7f, 0.12f))],
                    [Blow(material.HitSound, way), Blow("sword_hit_strong", way)]),
                new([At(way, Spray(material, 70, 1.5f, spread: 60), Flash("FF8050", 1.5f, 0.2f)), new(SparksToPlayer) { Target = wound }],
                    [SoundAssets.Get("sword_hit_critical")]),
            ]),
            HitEffect = new([], [SoundAssets.Get("monster_blow")]),
        };

        IPlayableAudio Blow(string name, SwipeDirection way) => SoundAssets.Get(name).Panned(SwipePan.Of(way));

        IPlayableAudio Voice(MonsterSound sound) => SoundAssets.Get(MonsterVoices.NameOf(slug, sound));

        // Particles are emitted along the emitter's up axis. The model faces the player, so its right is the screen's left.
        EncounterVfx At(SwipeDirection way, params ParticlePlan[] plans) => new(() => Group("Hit", null, true, plans).Object)
        {
            Target = wound,
            // Damage numbers stay lower, so that they do not cover the face.
            Position = new(0, wound.LocalPosition.Y * 0.18f, 0),
            Rotation = way switch
            {
                SwipeDirection.Left => new(20, 0, -62),
                SwipeDirection.Right => new(20, 0, 62),
                SwipeDirection.Down => new(115, 0, 0),
                _ => new(20, 0, 0),
            },
        };
    }

    /// <summary>Earth that flies up while a monster comes out of the ground.</summary>
    public static void PlayRising(EncounterSpecialFxController effects) => effects.PlayEffect((int)Cue.Rises);

    /// <summary>Adds earth that comes off the fists when they strike downwards. Only for monsters that consist of it.</summary>
    /// <param name="height">Of the fists in the middle of a blow, in metres.</param>
    public static void AddClods(string slug, SceneObject monster, float height)
    {
        if (HitMaterials.GetValueOrDefault(slug) != Earth)
            return;
        foreach (var hand in (string[])["hand.r", "hand.l"])
            Group("Clods", monster.Find(hand), playsAtOnce: false, Clods(26, 0.5f)).Object.Add(new TriggerFxOnHeight(height));
    }

    /// <summary>Sparks of the hardest blows. They fly at the player from every side.</summary>
    private static SceneObject SparksToPlayer()
    {
        // Particles are emitted along the emitter's up axis.
        var toPlayer = new SceneObject("Sparks");
        toPlayer.Add(new FxLookAtCamera { RotationOffset = new(90, 0, 0) });
        Group("Burst", toPlayer, playsAtOnce: true, Sparks("FFD890", 60, 7, 0.05f) with { Shape = EmitterShape.Disc, Spread = 42 });
        return toPlayer;
    }

    private static ParticlePlan Clods(int count, float area) => Spray(Earth, count, 0.8f, spread: 45) with
    {
        Shape = EmitterShape.Disc,
        Area = new(area * 0.6f, 0, area * 0.6f),
        Size = (0.04f, 0.1f),
        Life = (0.4f, 0.8f),
        Stretch = 0,
    };

    private static ParticlePlan Dust => Billows(26, 3.2f, 0.42f, 0.9f, "D8C8A4", "A8987C", "887C6C") with
    {
        Shape = EmitterShape.Ring,
        Area = new(0.7f, 0, 0.7f),
        Gravity = new(0, 1, 0),
    };

    /// <summary>Drops with hard edges, to match the flat colours of the monsters.</summary>
    private static ParticlePlan Spray(HitMaterial material, int count, float force, float spread = 34) => new()
    {
        Material = ParticleEffects.Blots,
        Rate = 0,
        Burst = count,
        Duration = 0.01f,
        Loops = false,
        MaxParticles = count * 2,
        Life = (0.3f, 0.5f),
        Speed = (1.4f * force, 5 * force),
        Size = (0.02f, 0.05f + 0.02f * force),
        Spread = spread,
        HeadStart = 0.1f,
        Gravity = new(0, material.Gravity, 0),
        Drag = 2.2f,
        Stretch = 0.03f,
        Color = ParticleEffects.Fade((material.Bright, 1), (material.Dark, 1), (material.Dark, 1)),
        SizeOverLife = Curve.Smooth((0, 1), (0.6f, 0.8f), (1, 0)),
    };
}
