/*
 * Supplies the visible parts of senses mode. Installer hands the settings to the module, with
 * methods that build the plates, the wave and the particles when needed, and Assets registers the
 * blink and the screen. The plates share Face, which starts hidden and is left to their indicator
 * component. Everything on the map ignores depth and is layered by render queue instead: wave,
 * particles, wisps, then plates. Blink covers the change of the map, so its curve and the
 * transition duration both depend on BlinkTime.
 */
using MorvaneWorld.Content.Sounds;
using MorvaneWorld.Enviro;
using MorvaneWorld.Poi;
using SkiaSharp;

namespace MorvaneWorld.Content.Poi;

/// <summary>Senses mode: plates, wave and transition effect. Its UI is in <see cref="SensesScreen"/>.</summary>
public sealed class SensesFeature : Feature
{
    /// <summary>Always present on the map and in the enviro. The trigger "Blink" closes and opens the eyelids.</summary>
    public const string BlinkAddress = AssetsPaths.ROOT + "/vfx/screen_effects/screen_effect_blink.prefab";

    /// <summary>Seconds until the eyelids are closed.</summary>
    private const float BlinkTime = 0.35f;

    /// <summary>In metres. The disc uses half of the quad; the rest is reserved for the pulse animation.</summary>
    private const float PlateSize = 52;

    /// <summary>
    /// Shared by Embers and Motes. It must stay above Embers, whose initialiser reads it.
    /// </summary>
    private static readonly Material Light = new("Particle") { Blending = Blending.Additive, DepthTest = false, RenderQueue = 3400 };

    private static readonly Material Wisp =
        new("SensesWisp", Color.FromHex("E8502C")) { Blending = Blending.Alpha, DepthTest = false, RenderQueue = 3410 };

    private static readonly ParticlePlan Embers = new()
    {
        Material = Light,
        Rate = 3,
        MaxParticles = 8,
        Shape = EmitterShape.Ball,
        Area = new(6),
        Life = (1.2f, 2),
        Speed = (2, 6),
        Size = (2.5f, 4),
        Gravity = new(0, 30, 0),
        Color = PoiEffects.Fade("FFC870", "FF6A28", 1),
    };

    /// <summary>
    /// The transition duration is the same BlinkTime from which the curve in Blink is built, so
    /// that the map changes behind closed eyelids.
    /// </summary>
    public static Installer Installer => new MorvaneSensesInstaller(new MorvaneSensesSettings
    {
        TransitionEffectDuration = BlinkTime,
        TransitionEffectAddress = BlinkAddress,
        ZoomOutSfx = [SoundAssets.Get("senses_in")],
        ZoomInSfx = [SoundAssets.Get("senses_out")],
        MorvaneSensesParticles = Motes,
        MonsterPlate = MonsterPlate,
        NestPlate = NestPlate,
        QuestPlate = QuestPlate,
        Wave = Wave,
    });

    /// <summary>
    /// Looked up again for each plate. First throws if the sound book has no entry with this tag.
    /// </summary>
    private static IPlayableAudio[] Tap => [SoundBook.Events.First(pair => pair.AudioEventTag == AudioEventTag.GlobalSelect).AudioEvent];

    public override IEnumerable<Installer> Game(GameSetup setup) => [Installer];

    public override void Assets(AssetTable table)
    {
        table.AddTemplate(BlinkAddress, Blink);
        table.AddTemplate(SensesScreen.Address, SensesScreen.Build);
    }

    private static SceneObject MonsterPlate()
    {
        var plate = new SceneObject("Monster plate");
        var wisp = new SceneObject("Wisp", plate).Add(new MeshRenderer { Mesh = Shapes.Quad, SharedMaterial = Wisp, CastsShadow = false });
        // 41.6 m, a little smaller than the quad of the face.
        wisp.Transform.LocalScale = new(PlateSize * 0.8f);
        // Does not play by itself; the indicator receives it and decides when it is needed.
        var embers = new SceneObject("Embers", plate).Add(new ParticleSystem(Embers) { PlaysAtOnce = false });
        var face = Face(plate, Color.White, 1);
        return plate.Add(new MonsterMapIndicator { Face = face, Wisp = wisp, UndiscoveredParticle = embers, AudioEvents = Tap }).Object;
    }

    private static SceneObject NestPlate()
    {
        var plate = new SceneObject("Nest plate");
        // Both icons are handed over, so that one plate can show a full or a cleared nest without
        // being rebuilt.
        return plate.Add(new NestMapIndicator
        {
            Face = Face(plate, Color.FromHex("E0443A"), 1.3f),
            FullIcon = IconBook.Get("marker_nest_full"),
            EmptyIcon = IconBook.Get("marker_nest_empty"),
            AudioEvents = Tap,
        }).Object;
    }

    private static SceneObject QuestPlate()
    {
        var plate = new SceneObject("Quest plate");
        return plate.Add(new QuestMapIndicator
        {
            Face = Face(plate, Color.FromHex("FFCB50"), 1.3f),
            QuestGiverSprite = IconBook.Get("exclamation"),
            QuestPoiSprite = IconBook.Get("star"),
            AudioEvents = Tap,
        }).Object;
    }

    /// <summary>Larger plates are drawn above smaller ones.</summary>
    private static MeshRenderer Face(SceneObject plate, Color color, float size)
    {
        // Inactive at first, so a new plate shows no disc and cannot be tapped until its face is
        // activated.
        var face = new SceneObject("Face", plate) { ActiveSelf = false };
        face.Transform.LocalScale = new(PlateSize * size);
        // The radius scales with the face: 0.3 * 52 = 15.6 m for size 1. The disc has a radius of
        // 13 m, so taps just beside it still count.
        face.Add(new SphereCollider { Radius = 0.3f, IsTrigger = true });
        return face.Add(new MeshRenderer
        {
            Mesh = Shapes.Quad,
            SharedMaterial = new("SensesPlate", color) { Blending = Blending.Alpha, DepthTest = false, RenderQueue = 3500 + (int)(size * 10) },
            CastsShadow = false,
            ReceivesShadow = false,
        });
    }

    private static SceneObject Wave()
    {
        var wave = new SceneObject("Senses wave");
        var ring = PoiEffects.Mark("Ring", wave, "SensesWave", Color.FromHex("FFB060"));
        ring.Transform.LocalScale = new(2);
        // The material belongs to this ring alone, since Mark creates one per call. Queue 3300
        // replaces that of ground marks and keeps the wave below the particles and plates.
        ring.SharedMaterial.DepthTest = false;
        ring.SharedMaterial.RenderQueue = 3300;
        wave.Add(new MorvaneSensesWave { Ring = ring, WaveMaxSize = 360, WaveSpreadDuration = 2.6f, Sound = SoundAssets.Get("senses_pulse") });
        return wave;
    }

    /// <summary>Pale particles that move away from the player.</summary>
    private static SceneObject Motes() => new SceneObject("Senses particles").Add(new ParticleSystem(new()
    {
        Material = Light,
        Rate = 16,
        MaxParticles = 100,
        Shape = EmitterShape.Ring,
        Area = new(24, 0, 24),
        Life = (3, 6),
        Speed = (14, 34),
        Size = (1.6f, 3),
        Spread = 4,
        Stretch = 0.25f,
        Color = PoiEffects.Fade("C8E4F0", "7FB2C8", 0.45f),
    })).Object;

    /// <summary>Two eyelids that close, hide the change of the map, and open again.</summary>
    private static SceneObject Blink()
    {
        // Shared state: the clip writes it and the drawing callback reads it. 0 is open, 1 is
        // closed.
        var shut = 0f;
        var lids = Sketch("Eyelids", (canvas, size) => DrawEyelids(canvas, size, shut)).Stretch();
        // Starts invisible, because the canvas stays loaded between blinks. It must also let the
        // pointer through, or it would block the whole window.
        var canvas = Canvas("Blink", CanvasOrder.ScreenEffects, lids).With(new CanvasGroup { Alpha = 0 }.Out(out var group));
        canvas.TakesPointer = false;
        canvas.Area = CanvasArea.Window;
        // The lids are closed from 0.32 s to 0.45 s. The map changes at 0.35 s, which leaves a
        // margin of 0.03 s before and 0.1 s after.
        var blink = new Clip("Blink", 0.9f).Along(
            () => shut,
            value =>
            {
                // Skips the redraw while the value stands still, as it does during the closed
                // phase.
                if (value == shut)
                    return;
                shut = value;
                // Switches the canvas fully on or off. The movement comes from the drawing, not
                // from fading.
                group.Alpha = value > 0.001f ? 1 : 0;
                lids.Redraw();
            },
            Curve.Smooth((0, 0), (BlinkTime - 0.03f, 1), (BlinkTime + 0.1f, 1), (0.85f, 0), (0.9f, 0)));
        var plan = new AnimatorPlan().Trigger("Blink");
        var layer = plan.Layer("Base");
        layer.State("Open");
        // Needs no way back to Open: the clip ends with the lids open, which looks the same, and
        // the trigger works from any state.
        layer.State("Blink", blink);
        layer.Any("Blink", 0, "Blink");
        // Runs on unscaled time, so that slowed or paused game time does not leave the eyes shut.
        var animator = new Animator(plan) { IsUnscaled = true };
        return canvas.With(animator).With(new ScreenSpaceFXInstance { Canvas = canvas, Animator = animator }).Object;
    }

    private static void DrawEyelids(SKCanvas canvas, Vector2 size, float shut)
    {
        var dark = Palette.Night.Darker(0.4f).ToSkia();
        // Stretches a unit circle to the ellipse of the opening, centered in the window. Closing
        // mostly shrinks its height; the minimum of 0.01 keeps the matrix invertible. When open, a
        // corner of the window lies at (0.5 / 1.6, 0.5 / 1.1), about 0.55 from the center and thus
        // within the clear 0.6, so no shadow shows.
        var opening = SKMatrix.CreateScaleTranslation(
            size.X * (1.6f - 0.7f * shut), MathF.Max(size.Y * 1.1f * (1 - shut), 0.01f), size.X / 2, size.Y / 2);
        // When the eye is closed, a transparent middle would be visible as a line in windows of odd height.
        var seen = dark.WithAlpha((byte)(shut < 0.99f ? 0 : 255));
        // Clear up to 0.6 of the radius, then darkening until 1. Clamp continues the dark color
        // outside the ellipse, which forms the lids.
        using var shade = SKShader.CreateRadialGradient(SKPoint.Empty, 1, [seen, dark], [0.6f, 1], SKShaderTileMode.Clamp, opening);
        using var paint = new SKPaint { Shader = shade };
        canvas.DrawRect(0, 0, size.X, size.Y, paint);
    }
}
