using System.Numerics;
using MorvaneWorld.Combat;
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Animation;
using MorvaneWorld.Engine.Drawing;
using static MorvaneWorld.Content.Combat.Bursts;

namespace MorvaneWorld.Content.Combat;

/// <summary>What leaves the player's hand when a sign is cast. The emitters point at the monster.</summary>
internal static class SignEffects
{
    public static SceneObject Push() => Effect(
        "sign_push", new(0, -0.1f, 1.7f),
        Flash("A8DCFF", 1.5f, 0.25f), Ring("C8ECFF", 5.5f, 0.05f, 0.5f), Ring("8FC8F0", 3f, 0.035f, 0.55f),
        Jet(Sparks("D8F2FF", 70, 13, 0.03f), 0.45f, spread: 22) with { Gravity = default },
        Jet(Billows(16, 7, 0.3f, 0.7f, "E8F4FA", "B4CCDA", "8CA4B8"), 0.4f, spread: 45) with { Gravity = new(0, -1, 0) });

    public static SceneObject Fire() => Effect(
        "sign_fire", new(0, -0.35f, 1.1f),
        Flash("FF9A3C", 1.3f, 0.3f),
        Jet(Billows(14, 8, 0.42f, 0.75f, "FFF6C0", "FFC040", "F07820", "C03818", "4A2A28"), 0.05f, spread: 17) with
        {
            Rate = 130,
            Duration = 0.4f,
            Speed = (5, 8),
            Drag = 3.2f,
            Gravity = new(0, 4.5f, 0),
            SizeOverLife = Curve.Smooth((0, 0.2f), (0.4f, 1), (0.7f, 0.8f), (1, 0)),
        },
        Jet(Sparks("FFB040", 20, 8, 0.025f), 0.1f, spread: 32) with { Rate = 110, Duration = 0.45f, Gravity = new(0, 2, 0), Life = (0.4f, 0.9f) });

    public static SceneObject ShieldRises() => Effect(
        "sign_shield", new(0, 0, 1.2f),
        Flash("FFD980", 1.4f, 0.4f), Ring("FFD980", 1.9f, 0.03f, 0.8f), Ring("FFF0C0", 1.1f, 0.02f, 0.8f));

    public static SceneObject ShieldBreaks() => Effect(
        "sign_shield_breaks", new(0, 0, 1.1f),
        Flash("FFD980", 1.6f, 0.22f), Ring("FFF0C0", 3.4f, 0.025f), Sparks("FFD060", 100, 3.2f, 0.035f) with { Area = new(0.3f) });

    /// <summary>Sends the particles forwards from a disc, instead of everywhere.</summary>
    private static ParticlePlan Jet(ParticlePlan plan, float radius, float spread) =>
        plan with { Shape = EmitterShape.Disc, Area = new(radius), Spread = spread };

    private static SceneObject Effect(string sound, Vector3 position, params ParticlePlan[] plans)
    {
        var root = new SceneObject(sound);
        var particles = Group("Particles", root, playsAtOnce: false, plans);
        particles.Transform.LocalEulerAngles = new(90, 0, 0);
        var animator = root.Add(new Animator(AnimatorPlan.ByTriggers(
            new Clip("Play", 0.1f).Call(0, () => particles.Restart()),
            new Clip("Stop", 0.1f).Call(0, () => particles.StopEmitting()))));
        root.Add(new SignVfx { Vfx = animator, AudioEvents = [SoundAssets.Get(sound)], Position = position });
        return root;
    }
}
