using MorvaneWorld.Combat;
using MorvaneWorld.Content.Sounds;
using static MorvaneWorld.Content.Combat.Bursts;

namespace MorvaneWorld.Content.Combat;

/// <summary>The effects of casting a sign. The emitters point at the monster.</summary>
internal static class SignEffects
{
    /// <summary>The camera looks past the monster, which therefore stands to the left of the centre.</summary>
    private const float TowardsMonster = -0.06f;

    public static SceneObject Push() => Effect(
        "sign_push", new(TowardsMonster, -0.05f, 1.2f),
        Flash("8FD0FF", 0.8f, 0.16f),
        Ring("8FD0FF", 2.4f, 0.45f),
        Jet(Ring("A8DCFF", 1.5f, 0.4f), 0, spread: 0) with { Burst = 0, Rate = 14, Duration = 0.3f, MaxParticles = 4, Speed = (2.5f, 2.5f) },
        Jet(Sparks("D8F2FF", 50, 11, 0.02f), 0.5f, spread: 22) with { Gravity = default },
        Billows(16, 4, 0.3f, 0.6f, "F4FAFF", "D4E8F4", "B4CCE0", "9CB4CC") with
        {
            Shape = EmitterShape.Ring,
            Area = new(0.3f),
            Speed = (1, 2),
            Gravity = default,
        });

    /// <summary>Short and low on the screen, so that it does not hide the start of the monster's next attack.</summary>
    public static SceneObject Fire() => Effect(
        "sign_fire", new(TowardsMonster, -0.4f, 1.15f),
        Flash("FF9A3C", 0.8f, 0.18f),
        Ring("FF9A3C", 1.5f, 0.35f),
        Jet(Tongues(10, 6, 0.75f, 0.6f), 0.08f, spread: 24) with { Rate = 110, Duration = 0.28f, Speed = (3, 5.5f) },
        Jet(Sparks("FFB040", 20, 6, 0.02f), 0.1f, spread: 32) with { Rate = 110, Duration = 0.4f, Gravity = new(0, 3, 0), Life = (0.4f, 0.9f) });

    public static SceneObject ShieldRises() => Effect(
        "sign_shield", new(0, 0, 1.2f), Dome("FFC850", 1.15f, 0.9f), Ring("FFD980", 2, 0.5f), Flash("FFD980", 0.5f, 0.16f));

    public static SceneObject ShieldBreaks() => Effect(
        "sign_shield_breaks", new(0, 0, 1.1f),
        Dome("FFD980", 1.4f, 0.45f) with { SizeOverLife = Curve.Linear((0, 0.75f), (1, 1)) },
        Flash("FFD060", 0.9f, 0.18f),
        Sparks("FFD060", 70, 3.2f, 0.025f) with { Area = new(0.3f) });

    /// <summary>Emits the particles forward from a disc instead of in all directions.</summary>
    private static ParticlePlan Jet(ParticlePlan plan, float radius, float spread) =>
        plan with { Shape = EmitterShape.Disc, Area = new(radius), Spread = spread };

    private static SceneObject Effect(string sound, Vector3 position, params ParticlePlan[] plans)
    {
        var root = new SceneObject(sound);
        var particles = Group("Particles", root, playsAtOnce: false, plans);
        particles.Transform.LocalEulerAngles = new(90, float.RadiansToDegrees(MathF.Atan2(position.X, position.Z)), 0);
        var animator = root.Add(new Animator(AnimatorPlan.ByTriggers(
            new Clip("Play", 0.1f).Call(0, particles.Object.Add(new ParticleSystemHelper()).Play),
            new Clip("Stop", 0.1f).Call(0, () => particles.StopEmitting()))));
        root.Add(new SignVfx { Vfx = animator, AudioEvents = [SoundAssets.Get(sound)], Position = position });
        return root;
    }
}
