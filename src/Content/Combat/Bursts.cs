using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Animation;
using MorvaneWorld.Engine.Drawing;
using static MorvaneWorld.Content.Effects.ParticleEffects;

namespace MorvaneWorld.Content.Combat;

/// <summary>The particles that parries, signs and bombs are made of. Colours are hex texts; each plan plays once.</summary>
internal static class Bursts
{
    private static readonly ParticlePlan Once = new() { Rate = 0, Duration = 0.1f, Loops = false, MostParticles = 120 };

    /// <summary>One object that plays all plans together, when it is told to or switched on.</summary>
    public static ParticleSystem Group(string name, SceneObject? parent, bool playsAtOnce, params ParticlePlan[] plans)
    {
        var root = new SceneObject(name, parent).Add(new ParticleSystem(plans[0]) { PlaysAtOnce = playsAtOnce });
        foreach (var plan in plans[1..])
            new SceneObject("Part", root.Object).Add(new ParticleSystem(plan) { PlaysAtOnce = playsAtOnce });
        return root;
    }

    /// <summary>Bright streaks that fly in all directions and fall.</summary>
    public static ParticlePlan Sparks(string color, int count, float speed, float size) => Once with
    {
        Material = Drops,
        Burst = count,
        Shape = EmitterShape.Ball,
        Area = new(size),
        Life = (0.22f, 0.55f),
        Speed = (speed * 0.4f, speed),
        Size = (size * 0.5f, size),
        Gravity = new(0, -speed, 0),
        Drag = 2,
        Stretch = 0.045f,
        Color = Fade(("FFFFFF", 1), (color, 1), (color, 0.9f), (color, 0)),
    };

    /// <summary>A short round light.</summary>
    public static ParticlePlan Flash(string color, float size, float seconds = 0.2f) => Once with
    {
        Material = Glowing,
        Burst = 2,
        Life = (seconds, seconds),
        Speed = (0, 0),
        Size = (size, size),
        Color = Fade(("FFFFFF", 1), (color, 0.7f), (color, 0)),
        SizeOverLife = Curve.Smooth((0, 0.6f), (0.3f, 1), (1, 1.2f)),
    };

    /// <summary>A ring that spreads around the emitter's up axis.</summary>
    public static ParticlePlan Ring(string color, float speed, float size, float seconds = 0.35f) => Once with
    {
        Material = Drops,
        Burst = 70,
        Shape = EmitterShape.Ring,
        Area = new(size),
        Spread = 0,
        Life = (seconds * 0.8f, seconds),
        Speed = (speed * 0.92f, speed),
        Size = (size * 0.6f, size),
        Drag = 3,
        Stretch = 0.05f,
        Color = Fade(("FFFFFF", 0.9f), (color, 0.8f), (color, 0)),
    };

    /// <summary>Opaque billows, like painted fire or smoke; they shrink instead of fading.</summary>
    public static ParticlePlan Billows(int count, float speed, float size, float seconds, params string[] colors) => Once with
    {
        Material = Blots,
        Burst = count,
        Shape = EmitterShape.Ball,
        Area = new(size * 0.3f),
        Life = (seconds * 0.55f, seconds),
        Speed = (speed * 0.3f, speed),
        Size = (size * 0.5f, size),
        Drag = 4.5f,
        Gravity = new(0, 2.2f, 0),
        Color = Fade([.. colors.Select(color => (color, 0.95f))]),
        SizeOverLife = Curve.Smooth((0, 0.45f), (0.2f, 1), (0.6f, 0.8f), (1, 0)),
    };
}
