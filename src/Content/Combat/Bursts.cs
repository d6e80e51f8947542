using static MorvaneWorld.Content.Effects.ParticleEffects;

namespace MorvaneWorld.Content.Combat;

/// <summary>One-shot particle effects of parries, signs and bombs. Colours are hex strings.</summary>
internal static class Bursts
{
    private static readonly Material Billow = Painted("Billow");
    private static readonly Material Shockwave = Painted("Shockwave");
    private static readonly Material Starburst = Painted("Starburst");
    private static readonly Material Ward = Painted("Ward");
    private static readonly ParticlePlan Once = new() { Rate = 0, Duration = 0.1f, Loops = false, MaxParticles = 120 };

    /// <summary>Creates an object that plays all particle plans together, on request or when activated.</summary>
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

    /// <summary>A star that appears at full size and shrinks.</summary>
    public static ParticlePlan Flash(string color, float size, float seconds = 0.2f) =>
        Single(Starburst, color, size, seconds) with { SizeOverLife = Curve.Smooth((0, 0.8f), (0.3f, 1), (1, 1.1f)) };

    /// <summary>A ring that grows to this size and faces the camera.</summary>
    public static ParticlePlan Ring(string color, float size, float seconds = 0.35f) => Single(Shockwave, color, size, seconds);

    /// <summary>A dome of tiles that opens in front of the camera.</summary>
    public static ParticlePlan Dome(string color, float size, float seconds) => Single(Ward, color, size, seconds);

    /// <summary>Opaque smoke that changes through the given colours and dissolves.</summary>
    public static ParticlePlan Billows(int count, float speed, float size, float seconds, params string[] colors) => Once with
    {
        Material = Billow,
        Burst = count,
        Shape = EmitterShape.Ball,
        Area = new(size * 0.3f),
        Life = (seconds * 0.6f, seconds),
        Speed = (speed * 0.3f, speed),
        Size = (size * 0.45f, size),
        Drag = 4.5f,
        Gravity = new(0, 1.8f, 0),
        Spin = 50,
        Color = Fade([.. colors.Select((color, i) => (color, MathF.Min(1, 1.5f * (1 - i / (colors.Length - 1f)))))]),
        SizeOverLife = Curve.Smooth((0, 0.45f), (0.25f, 0.9f), (1, 1.1f)),
    };

    /// <summary>Flames that rise and turn red.</summary>
    public static ParticlePlan Tongues(int count, float speed, float size, float seconds) =>
        Billows(count, speed, size, seconds, "FFC840", "FF9A28", "F06A1C",
            "C8381C") with
        { Material = Tongue, Gravity = new(0, 5, 0), Spin = 260 };

    private static ParticlePlan Single(Material material, string color, float size, float seconds) => Once with
    {
        Material = material,
        Burst = 1,
        MaxParticles = 1,
        Life = (seconds, seconds),
        Speed = (0, 0),
        Size = (size, size),
        Color = Fade((color, 1), (color, 0.8f), (color, 0)),
        SizeOverLife = Curve.Smooth((0, 0.25f), (0.3f, 0.75f), (1, 1)),
    };

    private static Material Painted(string shader) => new(shader) { Blending = Blending.Alpha };
}
