/*
 * Builds particle effects as templates, functions that put together a new object tree on every
 * call. The materials are created once, when the class is first used, and are shared by the plans
 * that name them. Campfire, Rain and Snow hand their plans to Build, which makes the root and its
 * children. HorseCloud assembles its tree itself, because its dust needs an offset and a tint that
 * is read at the moment of creation.
 */
namespace MorvaneWorld.Content.Effects;

/// <summary>The shared particle effects. Each template plays as soon as it is created.</summary>
public static class ParticleEffects
{
    /// <summary>
    /// These are single shared instances, so setting a value on one at runtime changes every effect
    /// that uses it. The numbers are softness and streaks, in the order of the parameters of Soft.
    /// </summary>
    internal static readonly Material Glowing = Soft(Blending.Additive, 1, 0);
    internal static readonly Material Clouds = Soft(Blending.Alpha, 1, 0.55f);
    internal static readonly Material Drops = Soft(Blending.Alpha, 0.5f, 0);
    internal static readonly Material Blots = Soft(Blending.Alpha, 0.12f, 0);

    /// <summary>Opaque painted flames. Additive ones turn white in front of snow or a bright sky.</summary>
    internal static readonly Material Tongue = new("Flame") { Blending = Blending.Alpha };

    /// <summary>
    /// Three systems burn together: flames, smoke and sparks. The flames come first and therefore
    /// sit on the root, while the other two become children. The smoke starts at alpha 0, peaks at
    /// 0.22 and grows to three times its size, so it emerges above the fire without a visible
    /// beginning.
    /// </summary>
    public static readonly Template Campfire = () => Build("Campfire", new()
    {
        Material = Tongue,
        Rate = 18,
        Shape = EmitterShape.Disc,
        Area = new(0.15f, 0, 0.15f),
        Life = (0.6f, 1),
        Speed = (0.3f, 0.75f),
        Size = (0.32f, 0.55f),
        Spread = 8,
        Turbulence = 0.1f,
        Spin = 120,
        Color = Fade(("FFC840", 0.7f), ("FFB030", 1), ("F8801E", 0.85f), ("D8481C", 0)),
        SizeOverLife = Curve.Smooth((0, 0.4f), (0.3f, 1), (1, 0.5f)),
    }, new()
    {
        Material = Clouds,
        Rate = 7,
        Shape = EmitterShape.Disc,
        Area = new(0.1f, 0, 0.1f),
        Life = (2.2f, 3.4f),
        Speed = (0.7f, 1),
        Size = (0.3f, 0.45f),
        Spread = 8,
        Turbulence = 0.22f,
        Spin = 25,
        Drag = 0.15f,
        Color = Fade(("3A3230", 0), ("4A4442", 0.22f), ("6A6462", 0.12f), ("8A8482", 0)),
        SizeOverLife = Curve.Smooth((0, 0.6f), (1, 3)),
    }, new()
    {
        Material = Drops,
        Rate = 9,
        Shape = EmitterShape.Disc,
        Area = new(0.15f, 0, 0.15f),
        Life = (0.8f, 1.8f),
        Speed = (1, 2),
        Size = (0.018f, 0.032f),
        Spread = 18,
        Turbulence = 0.7f,
        Stretch = 0.03f,
        Color = Fade(("FFE0A0", 1), ("FF9A3C", 1), ("C84A1C", 0)),
    });

    /// <summary>Falls around the object's position, which must follow the camera.</summary>
    public static readonly Template Rain = () => Build("Rain", new()
    {
        Material = Drops,
        Rate = 420,
        MaxParticles = 700,
        Shape = EmitterShape.Box,
        Area = new(14, 0.5f, 14),
        Life = (0.75f, 0.85f),
        Speed = (0, 0.5f),
        Size = (0.008f, 0.014f),
        Gravity = new(0.8f, -16, 0),
        Spread = 0,
        Stretch = 0.05f,
        Color = Fade(("C8DCE8", 0.1f), ("C8DCE8", 0.55f), ("C8DCE8", 0.4f)),
    });

    /// <summary>
    /// Alpha is 0 at both ends, so flakes neither pop up nor vanish suddenly. Fade spreads its four
    /// steps over 0, 1/3, 2/3 and 1 of the lifetime; it divides by the number of steps less one and
    /// so needs at least two. Rate times the longest life, 90 * 7 = 630, stays below MaxParticles,
    /// so check that limit when raising either.
    /// </summary>
    public static readonly Template Snow = () => Build("Snow", new()
    {
        Material = Drops,
        Rate = 90,
        MaxParticles = 700,
        Shape = EmitterShape.Box,
        Area = new(12, 0.5f, 12),
        Life = (6, 7),
        Speed = (0, 0.2f),
        Size = (0.025f, 0.055f),
        Gravity = new(0.05f, -0.9f, 0),
        Drag = 0.8f,
        Turbulence = 0.45f,
        Color = Fade(("F4F8FF", 0), ("F4F8FF", 0.9f), ("F4F8FF", 0.9f), ("F4F8FF", 0)),
    });

    /// <summary>Dense enough to hide the appearing horse.</summary>
    public static readonly Template HorseCloud = () =>
    {
        // The root has no particles of its own; it holds dust and sparks together, so that a
        // caller handles one object.
        var cloud = new SceneObject("Horse cloud");
        // With a Rate of 0 and no loop, the particles come from the single Burst. The tint is
        // computed when the template is called: a horizon channel of 0.2 becomes 0.2 + 0.8 * 0.65
        // = 0.72. A cloud keeps that tint even if the light changes later. Host.Current must
        // already have a render scene.
        new SceneObject("Dust", cloud) { Transform = { LocalPosition = new(0, 4, 0) } }.Add(new ParticleSystem(new()
        {
            Material = Clouds,
            Rate = 0,
            Burst = 46,
            Duration = 0.3f,
            Loops = false,
            Shape = EmitterShape.Ball,
            Area = new(0.8f),
            Life = (0.8f, 1.5f),
            Speed = (0.4f, 1.6f),
            Size = (0.7f, 1.3f),
            Drag = 2.2f,
            Gravity = new(0, 0.3f, 0),
            Spin = 45,
            Spread = 70,
            Color = Fade(("E0CBA6", 0), ("D8C4A0", 0.85f), ("B8A484", 0.6f), ("9A8A70", 0)),
            SizeOverLife = Curve.Smooth((0, 0.5f), (0.3f, 1.2f), (1, 2)),
        })
        {
            // Particles are not lit, and dust would glow at night.
            StartColor = Color.Lerp(Host.Current.RenderScene.Lighting.HorizonColor, Color.White, 0.65f),
        });
        // The sparks rise from a ring at the root's own height, 4 units below the dust. They get
        // no StartColor, so the horizon does not tint them.
        new SceneObject("Sparks", cloud).Add(new ParticleSystem(new()
        {
            Material = Glowing,
            Rate = 0,
            Burst = 50,
            Duration = 0.3f,
            Loops = false,
            Shape = EmitterShape.Ring,
            Area = new(0.7f, 0, 0.7f),
            Life = (0.5f, 1.1f),
            Speed = (1.5f, 3.4f),
            Size = (0.03f, 0.07f),
            Drag = 1.2f,
            Spread = 14,
            Stretch = 0.06f,
            Color = Fade(("FFF0C8", 1), ("E8A050", 0.9f), ("C05A20", 0)),
        }));
        return cloud;
    };

    /// <summary>Creates a gradient of colours with alpha, evenly distributed over the lifetime.</summary>
    internal static Gradient Fade(params (string Color, float Alpha)[] steps) =>
        new([.. steps.Select((step, i) => ((float)i / (steps.Length - 1), Color.FromHex(step.Color).WithAlpha(step.Alpha)))]);

    /// <summary>
    /// The first plan runs on the root itself, so an effect with a single plan, such as Rain, has
    /// no children.
    /// </summary>
    private static SceneObject Build(string name, ParticlePlan first, ParticlePlan? second = null, ParticlePlan? third = null)
    {
        var effect = new SceneObject(name);
        effect.Add(new ParticleSystem(first));
        // Plans that were not given are null and are skipped. The cast gives the collection
        // expression its element type.
        foreach (var plan in (ParticlePlan?[])[second, third])
            if (plan is not null)
                new SceneObject("Part", effect).Add(new ParticleSystem(plan));
        return effect;
    }

    /// <summary>
    /// Returns a new material on each call, so that the four fields can differ although they share
    /// one name.
    /// </summary>
    private static Material Soft(Blending blending, float softness, float streaks)
    {
        var material = new Material("Particle") { Blending = blending };
        // Property names are plain strings, so the compiler does not notice a misspelling.
        material.SetFloat("_Softness", softness);
        material.SetFloat("_Streaks", streaks);
        return material;
    }
}
