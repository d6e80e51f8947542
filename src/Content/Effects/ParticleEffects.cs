namespace MorvaneWorld.Content.Effects;

/// <summary>The shared particle effects. Each template plays as soon as it is created.</summary>
public static class ParticleEffects
{
    internal static readonly Material Glowing = Soft(Blending.Additive, 1, 0);
    internal static readonly Material Flames = Soft(Blending.Additive, 0.9f, 0.8f);
    internal static readonly Material Clouds = Soft(Blending.Alpha, 1, 0.55f);
    internal static readonly Material Drops = Soft(Blending.Alpha, 0.5f, 0);
    internal static readonly Material Blots = Soft(Blending.Alpha, 0.12f, 0);

    /// <summary>Opaque painted flames. Additive ones turn white in front of snow or a bright sky.</summary>
    internal static readonly Material Tongue = new("Flame") { Blending = Blending.Alpha };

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

    /// <summary>Played when a blade hits a creature.</summary>
    public static readonly Template Blood = () => Build("Blood", new()
    {
        Material = Drops,
        Rate = 0,
        Burst = 34,
        Duration = 0.1f,
        Loops = false,
        Shape = EmitterShape.Ball,
        Area = new(0.05f),
        Life = (0.35f, 0.7f),
        Speed = (1.4f, 4.2f),
        Size = (0.02f, 0.06f),
        Gravity = new(0, -9, 0),
        Stretch = 0.035f,
        Spread = 40,
        Color = Fade(("8A1E1E", 1), ("5A1010", 0.9f), ("3A0A0A", 0)),
    }, new()
    {
        Material = Clouds,
        Rate = 0,
        Burst = 7,
        Duration = 0.1f,
        Loops = false,
        Life = (0.3f, 0.5f),
        Speed = (0.2f, 0.7f),
        Size = (0.14f, 0.24f),
        Spread = 90,
        Color = Fade(("7A1A1A", 0.5f), ("5A1010", 0)),
        SizeOverLife = Curve.Smooth((0, 0.6f), (1, 1.9f)),
    });

    /// <summary>A ring of light for new objects on the map.</summary>
    public static readonly Template Appearing = () => Build("Appearing", new()
    {
        Material = Glowing,
        Rate = 0,
        Burst = 60,
        Duration = 0.2f,
        Loops = false,
        Shape = EmitterShape.Ring,
        Area = new(0.25f, 0, 0.25f),
        Life = (0.5f, 0.9f),
        Speed = (1.4f, 2.2f),
        Size = (0.05f, 0.11f),
        Drag = 2.4f,
        Spread = 8,
        Stretch = 0.06f,
        Color = Fade(("FFE9B8", 1), ("E07A3A", 0.8f), ("8A3A1C", 0)),
    }, new()
    {
        Material = Clouds,
        Rate = 0,
        Burst = 22,
        Duration = 0.2f,
        Loops = false,
        Shape = EmitterShape.Ring,
        Area = new(0.3f, 0, 0.3f),
        Life = (0.8f, 1.5f),
        Speed = (0.4f, 1),
        Size = (0.3f, 0.5f),
        Drag = 1.6f,
        Gravity = new(0, 0.5f, 0),
        Spin = 40,
        Color = Fade(("D8C4A4", 0.55f), ("A89478", 0.3f), ("8A7A64", 0)),
        SizeOverLife = Curve.Smooth((0, 0.5f), (1, 2)),
    }, new()
    {
        Material = Glowing,
        Rate = 40,
        Duration = 0.6f,
        Loops = false,
        Shape = EmitterShape.Disc,
        Area = new(0.4f, 0, 0.4f),
        Life = (0.6f, 1.2f),
        Speed = (1, 2.4f),
        Size = (0.02f, 0.045f),
        Spread = 4,
        Stretch = 0.07f,
        Color = Fade(("FFF2D0", 1), ("E0A050", 0.8f), ("C06020", 0)),
    });

    public static readonly Template Explosion = () => Build("Explosion", new()
    {
        Material = Flames,
        Rate = 0,
        Burst = 46,
        Duration = 0.1f,
        Loops = false,
        Shape = EmitterShape.Ball,
        Area = new(0.15f),
        Life = (0.3f, 0.65f),
        Speed = (1.5f, 4),
        Size = (0.4f, 0.8f),
        Drag = 3.5f,
        Spin = 120,
        Color = Fade(("FFF6D8", 1), ("FFB040", 0.9f), ("D8481C", 0.6f), ("3A1410", 0)),
        SizeOverLife = Curve.Smooth((0, 0.5f), (0.4f, 1.3f), (1, 0.8f)),
    }, new()
    {
        Material = Clouds,
        Rate = 0,
        Burst = 26,
        Duration = 0.1f,
        Loops = false,
        Shape = EmitterShape.Ball,
        Area = new(0.25f),
        Life = (1, 2.4f),
        Speed = (0.8f, 2),
        Size = (0.5f, 0.9f),
        Drag = 2.2f,
        Gravity = new(0, 0.6f, 0),
        Spin = 30,
        Color = Fade(("2A2422", 0.7f), ("4A4240", 0.5f), ("6A625E", 0)),
        SizeOverLife = Curve.Smooth((0, 0.5f), (1, 2.3f)),
    }, new()
    {
        Material = Glowing,
        Rate = 0,
        Burst = 70,
        Duration = 0.1f,
        Loops = false,
        Shape = EmitterShape.Ball,
        Area = new(0.1f),
        Life = (0.5f, 1.2f),
        Speed = (3, 8),
        Size = (0.02f, 0.045f),
        Gravity = new(0, -7, 0),
        Drag = 0.6f,
        Stretch = 0.04f,
        Color = Fade(("FFF2C0", 1), ("FFA040", 1), ("B03810", 0)),
    });

    /// <summary>Marks herbs that can be gathered.</summary>
    public static readonly Template Glimmer = () => Build("Glimmer", new()
    {
        Material = Glowing,
        Rate = 9,
        Shape = EmitterShape.Disc,
        Area = new(0.35f, 0, 0.35f),
        Life = (1.4f, 2.4f),
        Speed = (0.15f, 0.35f),
        Size = (0.025f, 0.055f),
        Turbulence = 0.18f,
        Color = Fade(("D8F0A0", 0), ("C8E88A", 0.95f), ("8FB84A", 0)),
    });

    /// <summary>The effect of casting a sign. The fight sets its colour by <see cref="ParticleSystem.StartColor"/>.</summary>
    public static readonly Template Sign = () => Build("Sign", new()
    {
        Material = Glowing,
        Rate = 0,
        Burst = 90,
        Duration = 0.2f,
        Loops = false,
        Shape = EmitterShape.Ring,
        Area = new(0.3f, 0, 0.3f),
        Life = (0.35f, 0.8f),
        Speed = (1.2f, 3.4f),
        Size = (0.04f, 0.12f),
        Drag = 1.8f,
        Turbulence = 0.8f,
        Stretch = 0.07f,
        Color = Fade(("FFFFFF", 1), ("C8D8FF", 0.9f), ("6080FF", 0)),
    }, new()
    {
        Material = Flames,
        Rate = 0,
        Burst = 10,
        Duration = 0.2f,
        Loops = false,
        Life = (0.25f, 0.4f),
        Speed = (0, 0.4f),
        Size = (0.7f, 1.1f),
        Spin = 90,
        Color = Fade(("FFFFFF", 0.7f), ("A0B8FF", 0.4f), ("4060C0", 0)),
        SizeOverLife = Curve.Smooth((0, 0.3f), (1, 1.6f)),
    });

    public static readonly Template Fireflies = () => Build("Fireflies", new()
    {
        Material = Glowing,
        Rate = 5,
        Shape = EmitterShape.Box,
        Area = new(4, 1.2f, 4),
        Life = (3, 5),
        Speed = (0, 0.1f),
        Size = (0.03f, 0.05f),
        Turbulence = 0.35f,
        Color = Fade(("E8F08A", 0), ("F0F4A0", 1), ("D8E070", 0.3f), ("F0F4A0", 1), ("C8D060", 0)),
    });

    public static readonly Template Dust = () => Build("Dust", new()
    {
        Material = Clouds,
        Rate = 0,
        Burst = 9,
        Duration = 0.1f,
        Loops = false,
        Shape = EmitterShape.Ring,
        Area = new(0.1f, 0, 0.1f),
        Life = (0.5f, 1),
        Speed = (0.3f, 0.8f),
        Size = (0.12f, 0.24f),
        Drag = 2,
        Spin = 30,
        Color = Fade(("C0A884", 0.45f), ("A08C6C", 0)),
        SizeOverLife = Curve.Smooth((0, 0.5f), (1, 2)),
    });

    /// <summary>Dense enough to hide the appearing horse. Each part is scaled with its object.</summary>
    public static readonly Template HorseCloud = () =>
    {
        var cloud = new SceneObject("Horse cloud");
        new SceneObject("Dust", cloud).Add(new ParticleSystem(new()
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
        }));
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

    private static SceneObject Build(string name, ParticlePlan first, ParticlePlan? second = null, ParticlePlan? third = null)
    {
        var effect = new SceneObject(name);
        effect.Add(new ParticleSystem(first));
        foreach (var plan in (ParticlePlan?[])[second, third])
            if (plan is not null)
                new SceneObject("Part", effect).Add(new ParticleSystem(plan));
        return effect;
    }

    private static Material Soft(Blending blending, float softness, float streaks)
    {
        var material = new Material("Particle") { Blending = blending };
        material.SetFloat("_Softness", softness);
        material.SetFloat("_Streaks", streaks);
        return material;
    }
}
