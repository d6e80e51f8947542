/*
 * Creates the particle effects and the flat ground marks of the map. Smoke and Sparks are base
 * plans from which the effects derive their own with changed values, and Particles turns one or
 * two plans into a scene object at the scale of the figures. Pooled adds a sound and a lifetime
 * for effects that end by themselves. Marks are squares drawn by a shader, whereas Compass builds
 * its own mesh and animates it.
 */
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Content.World;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Content.Poi;

/// <summary>Particles and ground marks for points of interest. Particle plans are life-sized.</summary>
internal static class PoiEffects
{
    /// <summary>
    /// Has no rate and no color: whatever derives from it must supply both.
    /// </summary>
    private static readonly ParticlePlan Smoke = new()
    {
        Material = Soft(Blending.Alpha),
        Shape = EmitterShape.Disc,
        Area = new(0.5f, 0, 0.5f),
        MaxParticles = 24,
        Spin = 40,
        Life = (1.6f, 2.6f),
        Speed = (0.5f, 0.9f),
        Size = (0.6f, 0.9f),
        SizeOverLife = Curve.Smooth((0, 0.5f), (1, 1.7f)),
    };

    /// <summary>
    /// Has a color but no rate, which each derived plan must set.
    /// </summary>
    private static readonly ParticlePlan Sparks = new()
    {
        Material = Soft(Blending.Additive),
        Shape = EmitterShape.Disc,
        Area = new(0.7f, 0, 0.7f),
        MaxParticles = 48,
        Turbulence = 0.4f,
        Life = (0.8f, 1.6f),
        Speed = (0.8f, 2),
        Size = (0.06f, 0.11f),
        Stretch = 0.06f,
        Color = Fade("FFF2D0", "F08030", 1),
    };

    /// <summary>
    /// A single burst of 10 particles instead of a steady stream. Static fields are initialised in
    /// the order of the text, so this one must stay below Smoke, and Burst below Sparks.
    /// </summary>
    private static readonly ParticlePlan Puff = Smoke with
    {
        Rate = 0,
        Burst = 10,
        Loops = false,
        Duration = 0.1f,
        Shape = EmitterShape.Ring,
        Life = (0.6f, 1.1f),
        Speed = (0.8f, 1.6f),
        Drag = 2,
        Gravity = new(0, 1.2f, 0),
    };

    private static readonly ParticlePlan Burst = Sparks with { Rate = 0, Burst = 16, Loops = false, Duration = 0.1f, Life = (0.5f, 1) };

    /// <summary>
    /// Side length 2, so the scale of a mark is the distance from its center to its edge.
    /// </summary>
    private static readonly Lazy<Mesh> UnitDisc = new(() => MapMeshes.Plane(2));

    public static SceneObject Spawn() => Pooled("Spawn", "monster_appears", Puff with { Color = Fade("E8D8B8", "8A7A64", 0.7f) }, Burst);

    public static SceneObject Despawn() =>
        Pooled("Despawn", "monster_vanishes", Puff with { Color = Fade("6A625E", "3A3432", 0.6f) },
            Burst with { Color = Fade("E8F4FF", "7FB2C8", 1) });

    /// <summary>Embers and ash that rise from a dissolving monster.</summary>
    public static SceneObject Defeat() => Particles(
        "Defeat",
        null,
        Sparks with { Rate = 26, Loops = false, Duration = 2 },
        Smoke with { Rate = 6, Loops = false, Duration = 1.6f, Life = (1, 1.4f), Color = Fade("3A3230", "6A6462", 0.5f) });

    public static void NestSmoke(SceneObject nest) =>
        Particles("Smoke", nest, Smoke with { Rate = 4, Color = Fade("8A2418", "2A2226", 0.5f) }, Sparks with { Rate = 12 });

    public static void CurseSmoke(SceneObject form) =>
        Particles("Smoke", form, Smoke with { Rate = 4, Color = Fade("3C9A68", "08120E", 0.55f) });

    /// <summary>Darker than paving, snow and dry grass, so that it is visible on all of them.</summary>
    public static SceneObject SweptDust() => Particles("Dust", null, Smoke with
    {
        Rate = 7,
        Area = new(0.25f, 0, 0.15f),
        Life = (0.8f, 1.4f),
        Speed = (0.15f, 0.35f),
        Size = (0.32f, 0.5f),
        Color = Fade("80603E", "947A58", 0.75f),
    });

    /// <summary>
    /// The component goes on the same object as the ring it controls, so the returned object is the
    /// mark itself.
    /// </summary>
    public static SceneObject Indicator()
    {
        var ring = Mark("Interaction indicator", null, "RangePulse", Color.White);
        ring.Object.Add(new InteractionIndicator { Ring = ring });
        return ring.Object;
    }

    public static SceneObject HuntZone()
    {
        var zone = new SceneObject("Hunt zone");
        var circle = Mark("Circle", zone, "HuntZone", Color.FromHex("FFD060"));
        // Mark creates a new material with each call, so this change does not reach other marks.
        // Without the depth test, houses do not cover the circle.
        circle.SharedMaterial.DepthTest = false;
        circle.Transform.LocalScale = new(HuntQuestPoi.AREA_INDICATOR_SELF_SIZE, 0, HuntQuestPoi.AREA_INDICATOR_SELF_SIZE);
        return zone;
    }

    /// <summary>Two chevrons on the ground in front of the avatar, visible through roofs.</summary>
    public static SceneObject Compass()
    {
        var builder = new MeshBuilder();
        foreach (var (tip, size) in (ReadOnlySpan<(float, float)>)[(21, 1.35f), (13, 0.9f)])
        {
            // The dark edge surrounds the whole chevron, so that it does not seem to be part of a roof.
            Chevron(tip + 1.7f * size, 5.6f * size, tip - 6.3f * size, tip - 4.3f * size, Color.FromHex("3A2610"));
            // Drawn after the dark one because both lie at the same height and the depth test is
            // off: the later triangles cover the earlier ones.
            Chevron(tip, 4 * size, tip - 5.5f * size, tip - 3.4f * size, Color.White);
        }

        var compass = new SceneObject("Target compass");
        // Two nested objects keep the movements apart: the component receives this one as its
        // compass, while the pulse sets the scale of the arrow inside it.
        var turned = new SceneObject("Compass", compass);
        var arrow = new SceneObject("Arrow", turned).Add(new MeshRenderer
        {
            Mesh = builder.Build("Compass arrow"),
            SharedMaterial = new(
                "MapArrow", Color.FromHex("FFD060"))
            { Blending = Blending.Alpha, DoubleSided = true, DepthTest = false, RenderQueue = 2580, MapPart = MapPart.Figure },
            CastsShadow = false,
        });
        // Scales around the avatar's position, not around the chevrons, so they also jump forward:
        // at 1.5, the tip at 21 reaches 31.5.
        var pulse = new Clip("Pulse", 1.2f).Along(
            () => arrow.Transform.LocalScale.X,
            scale => arrow.Transform.LocalScale = new(scale),
            Curve.Smooth((0, 1), (0.25f, 1.5f), (0.55f, 1), (0.8f, 1.5f), (1.2f, 1)));
        var plan = new AnimatorPlan().Trigger("Pulse");
        var layer = plan.Layer("Base");
        layer.State("Still");
        // Plays once per trigger and falls back to Still, from where the next trigger can start it
        // again.
        layer.State("Pulse", pulse).Then("Still", 0);
        layer.Any("Pulse", 0.05f, "Pulse");
        compass.Add(new TargetCompass
        {
            Compass = turned.Transform,
            Renderer = arrow,
            Animator = compass.Add(new Animator(plan)),
            StartFadeDistance = 30,
        });
        return compass;

        void Chevron(float tip, float halfWidth, float back, float notch, Color color)
        {
            builder.Color = color;
            // Distances from the notch to the edge beside the tip, and from the tip to the edge beside the notch.
            var area = halfWidth * (tip - notch);
            var fromNotch = area / new Vector2(halfWidth, tip - back).Length();
            var fromTip = area / new Vector2(halfWidth, notch - back).Length();
            // Mirrors one half to make the other. This reverses the winding of its triangle, which
            // is why the material is double-sided.
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                // The last argument is zero at the corners that lie on the edge in question.
                // Interpolation therefore gives the shader, at each pixel, the distance to the
                // outer edge in X and to the inner edge in Y.
                builder.Triangle(
                    builder.Add(new(0, 0.5f, tip), Vector3.UnitY, new(0, fromTip)),
                    builder.Add(new(side * halfWidth, 0.5f, back), Vector3.UnitY),
                    builder.Add(new(0, 0.5f, notch), Vector3.UnitY, new(fromNotch, 0)));
            }
        }
    }

    /// <summary>A flat square from -1 to 1. Its shader draws the mark.</summary>
    public static MeshRenderer Mark(string name, SceneObject? parent, string shader, Color color) =>
        new SceneObject(name, parent).Add(new MeshRenderer
        {
            Mesh = UnitDisc.Value,
            SharedMaterial = new(shader, color) { Blending = Blending.Alpha, DoubleSided = true, RenderQueue = 2570 },
            CastsShadow = false,
            ReceivesShadow = false,
        });

    /// <summary>Fades in quickly to <paramref name="alpha"/>, and out over the remaining lifetime.</summary>
    public static Gradient Fade(string from, string to, float alpha) =>
        new((0, Color.FromHex(from).WithAlpha(0)), (0.15f, Color.FromHex(from).WithAlpha(alpha)), (1, Color.FromHex(to).WithAlpha(0)));

    /// <summary>
    /// Returns a new material each time. Plans derived through "with" keep the one of their base
    /// plan.
    /// </summary>
    public static Material Soft(Blending blending) => new("Particle") { Blending = blending };

    private static SceneObject Pooled(string name, string sound, ParticlePlan first, ParticlePlan second)
    {
        var effect = Particles(name, null, first, second);
        // The lifetime covers the longest puff: particles are emitted for 0.1 s and live up to 1.1
        // s. If Puff or Burst gets longer, this must grow too, or particles vanish in mid-air.
        effect.Add(new DespawnFX { AudioEvents = [SoundAssets.Get(sound)], DespawnTime = 1.2f });
        return effect;
    }

    /// <summary>
    /// The second plan gets a child object of its own. The outer object is returned, so moving or
    /// removing it includes both.
    /// </summary>
    private static SceneObject Particles(string name, SceneObject? parent, ParticlePlan first, ParticlePlan? second = null)
    {
        var effect = new SceneObject(name, parent);
        effect.Add(new ParticleSystem(first) { Scale = PoiFeature.FigureScale });
        if (second is not null)
            new SceneObject("Part", effect).Add(new ParticleSystem(second) { Scale = PoiFeature.FigureScale });
        return effect;
    }
}
