/*
 * Builds the map screen's HUD as a tree of elements and joins it to the components that drive it.
 * Build puts a column in each upper corner and adds the medallion, objective, map buttons and
 * connection notice. The helper methods return an element to place and, where something must
 * update it later, hand a view or component back through an out parameter. Build then attaches
 * those views to the canvas and gives MapPanel references to the parts. The Draw methods paint the
 * medal, weather disc and compass with Skia, taking their centre and radius from the size they are
 * given.
 */
using MorvaneWorld.Hud;
using MorvaneWorld.Items;
using MorvaneWorld.World;
using SkiaSharp;

namespace MorvaneWorld.Content.Hud;

/// <summary>The map HUD: player and level at the upper left, currencies at the upper right, compass and settings below.</summary>
public static class MapPanelTemplate
{
    /// <summary>
    /// Inset from the left and right edges. It is negated for the right-hand column, because
    /// offsets count rightwards from the anchor.
    /// </summary>
    private const float Side = 44f;
    /// <summary>
    /// Negative because vertical offsets count upwards, so an element pinned to the upper edge
    /// needs a negative value to come down into view.
    /// </summary>
    private const float Top = -56f;
    private const float CompassSize = 148f;

    /// <summary>
    /// The helpers run first because their out values are needed at the end, when the components
    /// are attached and MapPanel is filled in.
    /// </summary>
    public static SceneObject Build()
    {
        var left = Column(12, PlayerInfo(out var playerInfo), Weather().Across(Align.Start));
        var underCompass = Column(28, Compass().Explained("UI/TOOLTIPS/COMPASS").Out(out var compass),
            IconButton(IconBook.Get("settings"), 104).SquareWhenWide(104).Explained("COMMON/SETTINGS")
                .Holds(KeyCap(BottomMenu.SettingsKey).Pin(Anchor.BottomRight, 8, -4)).Out(out var settings),
            Spinner(out var spinner));
        var right = Column(28, Currencies(out var currencies).Height(124), underCompass.Place(Align.Start, Align.Center).Across(Align.End));
        // These elements share one CanvasGroup, which MapPanel receives as Group, so they can be
        // faded or hidden together. An element that must stay visible at such a time belongs
        // beside this group, as the modifiers are.
        var everything = Element<CanvasGroup>(
            "Everything",
            left.Fit().Pin(Anchor.TopLeft, Side, Top),
            right.Fit().Pin(Anchor.TopRight, -Side, Top),
            MedallionTemplate.OnMap(),
            ObjectiveTemplate.Build(out var objective),
            MapButtonsTemplate.Build(out var buttons).Pin(Anchor.BottomLeft, Side, 72).Out(out var buttonColumn),
            ConnectionLost().Fit().Pin(Anchor.Top, 0, -396).Out(out var lost)).Stretch();
        // Below the weather. They show their names next to the open menu, so they are not hidden with the other elements.
        var modifiers = ModifierTemplates.Icons().Fit().Pin(Anchor.TopLeft, 60, -384);
        // ModifierTemplates.Icons has already attached this component. It can get the button
        // column only here, after MapButtonsTemplate.Build has produced it.
        modifiers.Object.Require<PlayerModifiersGUI>().MapButtons = buttonColumn.Rect;
        var canvas = Canvas("Map panel", CanvasOrder.MapPanel, Tagged(UITagsManager.Map, everything, modifiers)).With(new CanvasGroup())
            .With(new ScreenEntrance());
        canvas.Area = CanvasArea.Landscape;
        // The views from the helpers are plain objects until With attaches them here. The
        // modifiers component goes into MapPanel twice, as a sub-panel and by its own property,
        // and Require returns the same instance that Icons attached.
        return canvas.With(buttons).With(playerInfo).With(currencies).With(new MapPanel
        {
            Canvas = canvas,
            Group = everything,
            ConnectionLost = lost.Object,
            DownloadSpinner = spinner,
            Settings = settings,
            SubPanels = [modifiers.Object.Require<PlayerModifiersGUI>(), objective, buttons],
            Modifiers = modifiers.Object.Require<PlayerModifiersGUI>(),
            Objective = objective,
            Buttons = buttons,
            Compass = compass,
        }).Object;
    }

    /// <summary>
    /// The texts and the bar start with placeholders: level 1, no name and an empty bar. The view
    /// keeps references to the three elements, so the real values can be set without searching the
    /// tree.
    /// </summary>
    private static Row PlayerInfo(out MapPlayerView view)
    {
        const float size = 116;
        var level = Label("1", Lettering.Number with { Size = 58, Color = Color.FromHex("2A1206"), Shadow = Color.Clear }).Centered()
            .OneLine().Stretch();
        level.Place = TextPlace.Midline;
        var medal = Sketch("Level", DrawMedal).Size(size, size).Explained("COMMON/LEVEL").Holds(level);
        var name = Title("").OneLine().ShrinkTo(36).Width(300);
        var way = Bar(Palette.Ember, 0f, 24).Width(300);
        view = new MapPlayerView { Level = level, Name = name, ProgressBar = way };
        return Pill(medal, Column(6, name, way)).Pad(new Edges(14, 12, 40, 12));
    }

    /// <summary>
    /// Each currency has the same explanation on its icon and on its amount, so pointing at either
    /// gives the same text.
    /// </summary>
    private static Column Currencies(out MapWalletView view)
    {
        view = new MapWalletView
        {
            Soft = Title("0").In(Palette.Gold).RightAligned().OneLine().Explained(GoldTerm),
            Hard = Title("0").In(Palette.Frost).RightAligned().OneLine().Explained(DiamondsTerm),
        };
        return Column(0, Pill(
            Image(IconBook.Get("currency_soft"), 64).Explained(GoldTerm), view.Soft, Space(6),
            Image(IconBook.Get("currency_hard"), 60).Explained(DiamondsTerm),
            view.Hard).Pad(new Edges(28, 22, 36, 22)));
    }

    /// <summary>
    /// The sprite's drawing callback does nothing, so the spinner gets a valid picture that leaves
    /// no mark of its own.
    /// </summary>
    private static Image Spinner(out DownloadSpinner spinner) =>
        DownloadTemplate.Spinner(84, new VectorSprite("blank", Vector2.One, _ => { }), out spinner);

    private static Row ConnectionLost() =>
        Pill(LoadingSpinner.Make(60), Small(Texts.Translate("UI/MAP/CONNECTION_LOST")).OneLine());

    /// <summary>The time of day in a disc like the compass, with the weather at its edge.</summary>
    private static Sketch Weather()
    {
        // Both images start without a picture; WeatherIcon receives them below and is the
        // component that knows them.
        var sky = Image(null, 92).Pin(Anchor.Center, 0, 2);
        var weather = Image(null, 78).Pin(Anchor.BottomRight, 14, -10);
        // Switched off at the start, since an image for additional weather has nothing to show
        // yet.
        weather.Enabled = false;
        var button = Element<Button>("Press", sky, weather).With(new Image()).Stretch().Heard()
            .Explained("UI/TOOLTIPS/WEATHER");
        // The same size as the compass, and DrawDial calls DrawDisc too, so the two discs match in
        // radius and rim.
        return Sketch("Weather", DrawDisc).Size(CompassSize, CompassSize).Holds(button)
            .With(new WeatherIcon { MainIconImage = sky, AddonIconImage = weather, BackgroundButton = button });
    }

    private static Button Compass()
    {
        var north = Label(Texts.Translate("UI/PANELS/MAP/NORTH"), Lettering.Number with { Size = 34, Color = Palette.EmberLit });
        // Pin comes before the pivot is set, and the central pivot makes the letter turn about its
        // own middle instead of the edge it is pinned by.
        north.Centered().OneLine().Size(40, 40).Pin(Anchor.Top, 0, -25).Rect.Pivot = Anchor.Center;
        var needle = Sketch("Needle", DrawNeedle).Stretch().With(new CompassNeedle { NorthMark = north });
        // As a child of the needle, the letter is carried around the dial by any rotation of the
        // needle.
        needle.Holds(north);
        var button = Element<Button>("Compass", Sketch("Dial", DrawDial).Stretch(), needle).With(new Image()).Size(CompassSize, CompassSize);
        ShrinkWhenPressed(button);
        return button.Heard();
    }

    /// <summary>An orange gem in a metal ring.</summary>
    private static void DrawMedal(SKCanvas canvas, Vector2 size)
    {
        var x = size.X / 2;
        var y = size.Y / 2;
        // The margin of 4 keeps the rim inside the sketch. At size 116 the radius is 54, and the
        // rim of width 5 reaches 56.5 of the available 58.
        var radius = size.X / 2 - 4;
        // The bright centre is moved to the upper left, which makes the flat circle look like a
        // lit, rounded gem. At size 116 it lies at about (42, 36) instead of (58, 58).
        using var fire = SKShader.CreateRadialGradient(
            new SKPoint(x - radius * 0.3f, y - radius * 0.4f), radius * 1.6f,
            [Palette.EmberLit.Lighter(0.25f).ToSkia(), Palette.Ember.ToSkia(), Palette.EmberDeep.ToSkia()], [0, 0.5f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = fire };
        canvas.DrawCircle(x, y, radius, paint);
        using var rim =
            new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 5, Color = Palette.EdgeLit.Lighter(0.2f).ToSkia() };
        canvas.DrawCircle(x, y, radius, rim);
        rim.StrokeWidth = 2;
        rim.Color = Color.FromHex("7A3410").ToSkia();
        canvas.DrawCircle(x, y, radius - 7, rim);
    }

    private static void DrawDisc(SKCanvas canvas, Vector2 size)
    {
        var x = size.X / 2;
        var y = size.Y / 2;
        // At the compass size of 148 this gives 68, and the line of width 3 ends at 69.5, inside
        // the edge at 74.
        var radius = size.X / 2 - 6;
        Plates.DrawDisc(canvas, size, radius);
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3, Color = Palette.EdgeLit.ToSkia() };
        canvas.DrawCircle(x, y, radius, line);
    }

    private static void DrawDial(SKCanvas canvas, Vector2 size)
    {
        DrawDisc(canvas, size);
        var x = size.X / 2;
        var y = size.Y / 2;
        // Must equal the radius in DrawDisc, or the marks would drift away from the rim.
        var radius = size.X / 2 - 6;
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3, StrokeCap = SKStrokeCap.Round };
        for (var mark = 0; mark < 16; mark++)
        {
            // Sine goes to x and negated cosine to y, so mark 0 is at the top and the marks run
            // clockwise, 22.5 degrees apart. Mark 4 is at the right.
            var (sin, cos) = MathF.SinCos(MathF.Tau * mark / 16);
            var isMain = mark % 4 == 0;
            line.Color = (isMain ? Palette.EdgeLit : Palette.Edge).ToSkia();
            // Marks start 8 inside the rim. With a radius of 68 they begin at 60 from the centre;
            // the four main ones end at 50 and the others at 56.
            canvas.DrawLine(x + sin * (radius - 8), y - cos * (radius - 8), x + sin * (radius - (isMain ? 18 : 12)),
                y - cos * (radius - (isMain ? 18 : 12)), line);
        }
    }

    private static void DrawNeedle(SKCanvas canvas, Vector2 size)
    {
        var x = size.X / 2;
        var y = size.Y / 2;
        var length = size.X * 0.21f;
        var half = size.X * 0.075f;
        // Skia's y axis points down, so the negative length makes the north blade point up. At
        // size 148 each blade is about 31 long, well short of the marks.
        using var north = Blade(x, y, -length, half);
        using var south = Blade(x, y, length, half);
        using var paint = new SKPaint { IsAntialias = true, Color = Palette.Ash.Darker(0.8f).ToSkia() };
        canvas.DrawPath(south, paint);
        paint.Color = Palette.Ember.ToSkia();
        canvas.DrawPath(north, paint);
        paint.Color = Palette.Bone.ToSkia();
        // Drawn last to cover the seam where the two blades meet.
        canvas.DrawCircle(x, y, 6, paint);
    }

    /// <summary>
    /// Makes a triangle whose base is centred on (x, y) and whose tip lies length below it, or
    /// above it if length is negative. The caller owns the path and must dispose of it.
    /// </summary>
    private static SKPath Blade(float x, float y, float length, float half)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly([new(x, y + length), new(x - half, y), new(x + half, y)], true);
        return builder.Detach();
    }
}
