/*
 * Builds the objects that let rain, snow and thunderstorms fall over the map. Each template is a
 * delegate that creates a new object on every call, so nothing exists until one is invoked. Build
 * gives the object its particle system and follower, and the thunderstorm then adds lightning to
 * it. The two materials are shared between these objects, so changing one at run time affects
 * every object that uses it.
 */
using MorvaneWorld.World;

namespace MorvaneWorld.Content.World;

/// <summary>Rain and snow over the map. Particles are large, because the camera is high above the ground.</summary>
internal static class Precipitation
{
    private static readonly Material Drops = new("Particle") { Blending = Blending.Alpha, DoubleSided = true };
    private static readonly Material Flakes = new("Particle") { Blending = Blending.Alpha };

    public static readonly Template LightRain = () => Build("Light rain", Rain(650, "D4E0EA", 0.55f, 0.085f));
    public static readonly Template HeavyRain = () => Build("Heavy rain", Rain(2000, "C8D6E2", 0.6f, 0.11f));
    public static readonly Template Snow = () => Build("Snow", new ParticlePlan
    {
        Material = Flakes,
        Rate = 420,
        MaxParticles = 2800,
        Shape = EmitterShape.Box,
        Area = new(60, 60, 60),
        Life = (5, 7),
        Speed = (0, 0.4f),
        Size = (0.16f, 0.42f),
        Gravity = new(0.5f, -5, 0),
        Drag = 0.7f,
        Turbulence = 3,
        Color = Fade("F4F8FF", 0, 0.95f, 0.95f, 0),
    });

    public static readonly Template Thunderstorm = () =>
    {
        var storm = Build("Thunderstorm", Rain(2200, "B4C2D4", 0.6f, 0.11f));
        storm.Add(new Lightning());
        return storm;
    };

    /// <summary>
    /// MaxParticles has to exceed the rate times the longest life, or drops would be missing. At a
    /// rate of 2000, up to 2000 * 1.15 = 2300 drops are alive, below the limit of 2600. Raise the
    /// factor 1.3 if Life gets longer.
    /// </summary>
    private static ParticlePlan Rain(float rate, string color, float alpha, float width) => new()
    {
        Material = Drops,
        Rate = rate,
        MaxParticles = (int)(rate * 1.3f),
        Shape = EmitterShape.Box,
        Area = new(66, 24, 66),
        Life = (0.9f, 1.15f),
        Speed = (0, 1),
        Size = (width * 0.7f, width * 1.3f),
        Gravity = new(7, -75, 2),
        Spread = 0,
        Stretch = 0.045f,
        Color = Fade(color, alpha * 0.3f, alpha, alpha),
    };

    private static SceneObject Build(string name, ParticlePlan plan)
    {
        var falling = new SceneObject(name);
        falling.Add(new ParticleSystem(plan));
        falling.Add(new PrecipitationFollower());
        return falling;
    }

    /// <summary>
    /// Spreads the alphas evenly over a particle's life: four values land at 0, 1/3, 2/3 and 1. It
    /// needs at least two, because a single one would divide zero by zero.
    /// </summary>
    private static Gradient Fade(string color, params float[] alphas) =>
        new([.. alphas.Select((alpha, i) => ((float)i / (alphas.Length - 1), Color.FromHex(color).WithAlpha(alpha)))]);
}
