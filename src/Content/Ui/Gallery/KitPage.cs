/*
 * Shows widgets that need some setup before they do anything, and supplies that setup by hand.
 * Build calls one helper for each widget, and Lamp, Film and Limited also leave their widget in a
 * field. Opened then sets these three going, so it depends on Build having run. The sample content
 * is drawn in code: Flipbook paints a sprite sheet, and Draw supplies the frames that GifFilm
 * turns into a video.
 */
using MorvaneWorld.Content.Encounter;
using MorvaneWorld.Content.Gallery;
using SkiaSharp;
using static MorvaneWorld.Content.Look.ClipTracks;

namespace MorvaneWorld.Content.Ui;

/// <summary>The widget classes that no screen of the game needs.</summary>
public sealed class KitPage : InterfacePage
{
    /// <summary>
    /// These are null until Build has run: Film sets the first, Limited the second and Lamp the
    /// third. Opened uses them without a check.
    /// </summary>
    private VideoWrapper video = null!;
    private ScrollView list = null!;
    private LightAnimator light = null!;

    public override string Name => "widgets-spare";

    public override string About => "Widgets without a screen: grouped and animated buttons, a light, a sprite sheet, a video, a limited list";

    protected override void Install(Container services)
    {
        services.BindInstance(new WebPictures(Stub.Of<IHttpService>(), null!, null!));
        // Lies under the system's temporary directory with a fixed name, so one run can find files
        // that an earlier one left there.
        services.BindInstance(new DataFolder(Path.Combine(Path.GetTempPath(), "morvane-gallery")));
        services.Bind<CachingManager>();
    }

    protected override Part Build() => Panel(
        Name("Spare widgets"),
        Divider(),
        Section("One of three stays selected"),
        Choices(),
        Section("Buttons with clips and lights"),
        Elements.Row(GroupGap, Bell(), Lamp(), Flipbook(), Growing()).Place(Align.Center, Align.Center),
        Percentage(),
        Section("A video"),
        Film(),
        Section("A list that hides its ends"),
        Limited()).Stretch(new Edges(30));

    protected override void Opened()
    {
        // Must be the name of a clip in Lamp's Animations.
        light.Play("Burns");
        // The middle of the range from 0.25 to 0.75 that Limited allows.
        list.VerticalPosition = 0.5f;
        // Draw uses fixed coordinates for a square of 120 pixels, so the size here must stay the
        // same. At eight hundredths of a second each, 24 frames last 1.92 seconds.
        video.SetClip(GifFilm.Make(120, 24, Draw));
    }

    private ScrollView Limited()
    {
        list = Scroll(8).Grow();
        var rows = list.Content!.Object.Require<Column>();
        for (var number = 1; number <= 30; number++)
            rows.Holds(Text($"Shelf {number}").Centered());
        // Only the vertical range is narrowed: the position stays between 0.25 and 0.75, so the
        // first and last rows remain out of reach. Horizontally, 0 to 1 is the full range.
        return list.With(new ScrollRectBungee { ScrollRect = list, MinClamp = new(0, 0.25f), MaxClamp = new(1, 0.75f) });
    }

    private static Column Percentage()
    {
        // The fill is captured while it is placed in the groove, because the bar below has to
        // resize the same object that is on display.
        var groove = HudArt.Groove(30, HudArt.Fill(Palette.Ember).Out(out var fill));
        var bar = new PercentageProgressBar { ProgressFill = fill, ProgressText = Small("").Centered().OneLine() };
        var column = Elements.Column(8, bar.ProgressText, groove).With(bar);
        bar.Initialize();
        bar.Show(3, 8);
        return column;
    }

    private static Row Choices()
    {
        var row = Elements.Row(Gap).Place(Align.Center);
        foreach (var icon in (string[])["sword_plain_answer", "potion_owl_tea", "bomb_tar_pot"])
        {
            var image = Elements.Image(IconBook.Get(icon), 120);
            image.IsGrey = true;
            var plate = Elements.Stack(image).Size(180, 180).With(new Box { Style = Plates.Slot }.Out(out var box));
            // Only "potion_owl_tea" passes the prefix test, so exactly one of the three starts
            // selected.
            var button = plate.Object.Add(new ComplexButton
            {
                IsStartAsSelected = icon.StartsWith("potion", StringComparison.Ordinal),
                TargetIcon = image,
            });
            // Captures this round's box, so each button restyles its own plate. States other than
            // Selected share the plain slot.
            button.Look = (state, _) =>
                box.Style = state == ControlState.Selected ? Plates.Slot.Filled(Palette.Bone, Palette.EdgeLit) : Plates.Slot;
            row.Holds(button);
        }

        return row.With(new ComplexButtonsGroup());
    }

    /// <summary>
    /// The keys are pairs of time and scale. Rest ends at 1, where Rings begins, and Rings ends at
    /// 1.1, where Rest and Struck begin, so the picture does not jump when the pointer enters,
    /// leaves or presses after a finished ring.
    /// </summary>
    private static ButtonWithAnimations Bell()
    {
        var picture = Elements.Image(IconBook.Get("exclamation"), 150);
        return picture.Object.Add(new ButtonWithAnimations
        {
            NormalAnimation = new Clip("Rest", 0.2f).Scales(picture, (0, 1.1f), (0.2f, 1)),
            OtherAnimations =
            {
                [ControlState.Highlighted] = new Clip("Rings", 0.5f).Scales(picture, (0, 1), (0.15f, 1.2f), (0.3f, 1.05f), (0.5f, 1.1f)),
                [ControlState.Pressed] = new Clip("Struck", 0.1f).Scales(picture, (0, 1.1f), (0.1f, 0.9f)),
            },
        });
    }

    /// <summary>Its text changes with each click, and the button is resized to it.</summary>
    private static ScalingButton Growing()
    {
        string[] texts = ["Yes", "Certainly", "If it must be"];
        var label = Text(texts[0]).OneLine();
        var place = Elements.Row(0, label).Pad(new Edges(36, 24)).With(new Box { Style = Plates.Button });
        var button = place.Object.Add(new ScalingButton { TextRect = label.Rect, MainRect = place.Rect });
        button.Heard().OnClick(() =>
        {
            // The label itself remembers the position, so the texts must differ from each other.
            // After "If it must be", index 2, (2 + 1) % 3 leads back to "Yes". An unknown text
            // gives -1 and so also "Yes".
            label.Text = texts[(Array.IndexOf(texts, label.Text) + 1) % texts.Length];
            // Has to follow the new text, or the button would be fitted to the old one.
            button.Rescale();
        });
        return button;
    }

    private CanvasGroup Lamp()
    {
        // The halo has its own group, so that the clips fade it alone and the timer icon stays
        // fully visible.
        var glow = Elements.Element<CanvasGroup>("Glow", Halo(Palette.EmberLit.WithAlpha(0.7f)).Stretch()).Stretch();
        var lamp = Elements.Element<CanvasGroup>("Lamp", glow, Elements.Image(IconBook.Get("timer"), 130).Pin(Anchor.Center)).Size(220, 220);
        // "Burns" starts and ends at 0.5, so its loop has no visible seam.
        light = new LightAnimator
        {
            DefaultAnimation = new Clip("Out", 0.3f).Fades(glow, (0, 1), (0.3f, 0)),
            Animations = [new Clip("Burns", 1.6f, loops: true).Fades(glow, (0, 0.5f), (0.5f, 1), (0.9f, 0.7f), (1.6f, 0.5f))],
        };
        return lamp.With(light);
    }

    private static Image Flipbook()
    {
        // Gives a sheet of 384 by 288 pixels with twelve cells, which last 1.5 seconds at 8 frames
        // per second.
        const int cell = 96, columns = 4, rows = 3;
        var sheet = Texture2D.Paint("Moon", cell * columns, cell * rows, canvas =>
        {
            for (var i = 0; i < columns * rows; i++)
            {
                canvas.Save();
                // Cells are filled row by row: number 6 goes to column 2 of row 1, at (192, 96).
                canvas.Translate(i % columns * cell, i / columns * cell);
                // The dark disc often reaches beyond its cell and would otherwise paint over the
                // neighbouring moons.
                canvas.ClipRect(SKRect.Create(cell, cell));
                using var paint = new SKPaint { IsAntialias = true, Color = Palette.Bone.ToSkia() };
                canvas.DrawCircle(cell / 2f, cell / 2f, 40, paint);
                paint.Color = Palette.Coal.ToSkia();
                // The dark disc moves 14 pixels per cell. At 0 it is 84 pixels to the left and
                // leaves the moon full, at 6 it is centred and hides it completely, as its radius
                // is larger by one, and afterwards the left side reappears.
                canvas.DrawCircle(cell / 2f + (i - columns * rows / 2f) * 14, cell / 2f, 41, paint);
                // Without this, the next translation and clip would be added to those of this
                // cell.
                canvas.Restore();
            }
        });
        var image = Elements.Image(null, 150);
        return image.With(new ImageFlipbookAnimationSpritesheet { Spritesheet = sheet, Columns = columns, Rows = rows, FramesPerSecond = 8 });
    }

    private Stack Film()
    {
        const float size = 420;
        var screen = Elements.Image(null).Size(size, size);
        screen.KeepsAspect = false;
        var player = new VideoPlayer { Screen = screen };
        var overlay = Elements.Box(BoxStyle.Empty.Filled(Palette.Night)).Size(size, size);
        // The overlay is as large as the screen and would otherwise catch input meant for what
        // lies beneath it.
        overlay.TakesPointer = false;
        var button = IconButton(IconBook.Get("forward"), 130);
        video = new VideoWrapper
        {
            Button = button,
            VideoPlayer = player,
            ThumbnailImage = Elements.Image(IconBook.Get("moon"), 10).Fade(0),
            OverlayImage = overlay,
            ButtonIcon = button.Picture(),
            Loader = LoadingSpinner.Make(130).Object,
            OverlayAlpha = 0.6f,
        };
        // The stack shows the very objects that the wrapper controls, so the wrapper has to be
        // created first.
        return Elements.Stack(screen, overlay, video.ThumbnailImage, button, video.Loader).Size(size, size).Across(Align.Center)
            .With(player).With(video);
    }

    private static void Draw(SKCanvas canvas, float time)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(210, 210, 210) };
        // One turn for times from 0 to 1, clockwise from the top: 0 gives the centre (60, 26),
        // 0.25 gives (94, 60). The last of 24 frames has the time 23/24, so the top is not drawn
        // twice.
        var (sin, cos) = MathF.SinCos(time * MathF.Tau);
        canvas.DrawCircle(60 + sin * 34, 60 - cos * 34, 12, paint);
        paint.Color = new SKColor(90, 90, 90);
        // Drawn after the disc, whose lower edge reaches 106 at the bottom of its circle, so the
        // bar covers the overlap of two pixels.
        canvas.DrawRect(0, 104, 120, 16, paint);
    }
}
