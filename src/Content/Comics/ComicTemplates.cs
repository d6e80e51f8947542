/*
 * Builds the scene objects that the comic player works with. Director makes an orthographic camera
 * and two picture sheets on a layer of their own, and passes Overlay on as a template; Overlay in
 * turn passes on Caption. Neither is called here, so the canvas and its captions come into being
 * when the director and the panel use their templates. The skip panel is built together with the
 * canvas.
 */
using MorvaneWorld.Comics;
using MorvaneWorld.Content.Encounter;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Engine.Timelines;

namespace MorvaneWorld.Content.Comics;

/// <summary>The templates for comics: a camera in front of two pictures, the captions and the skip button.</summary>
public static class ComicTemplates
{
    public const string DirectorAddress = AssetsPaths.ROOT + "/story/cutscenes/cutscene_director.prefab";
    /// <summary>
    /// At this scale a picture 1840 pixels high covers 18.4 units. The camera is orthographic, so
    /// its distance does not change the size of a picture.
    /// </summary>
    public const float PixelsPerUnit = 100, CameraDistance = 10;

    /// <summary>
    /// Shared by the sheets and the camera's mask, 1u &lt;&lt; 20. A sheet on another layer would
    /// not be drawn, and objects on other layers stay out of the comic.
    /// </summary>
    private const int PictureLayer = 20;

    public static SceneObject Director()
    {
        var root = new SceneObject("Cutscene director");
        var camera = new SceneObject("Camera", root).Add(new Camera
        {
            IsOrthographic = true,
            Clear = ClearMode.Color,
            Layers = 1u << PictureLayer,
            Order = 100,
            Lighting = new() { ShadowStrength = 0 },
        });
        camera.Transform.LocalPosition = new(0, 0, -CameraDistance);
        root.Add(new AudioEventTimelineListener());
        root.Add(new CutsceneDirector
        {
            CutsceneCamera = camera,
            CutsceneMainGraphic = Sheet("Main picture", 3000),
            CutsceneSecondaryGraphic = Sheet("Foreground", 3001),
            PlayableDirector = root.Add(new TimelineDirector { Wrap = DirectorWrap.Hold }),
            DirectorAndAudioEventBridge = root.Add(new DirectorAndAudioEventBridge()),
            CanvasTemplate = Overlay,
        });
        return root;

        // Both sheets start at the same position, so the queue decides which covers the other:
        // 3001 is drawn after 3000 and puts the foreground over the main picture.
        SpriteRenderer Sheet(string name, int queue)
        {
            var sheet = new SceneObject(name, root) { Layer = PictureLayer }.Add(new SpriteRenderer { PixelsPerUnit = PixelsPerUnit });
            sheet.Material.RenderQueue = queue;
            return sheet;
        }
    }

    private static SceneObject Overlay()
    {
        // Covers the window, which may be wider than the canvas, so that clicks do not reach the map.
        var cover = Box(BoxStyle.Empty).Named("Cover").Stretch(new Edges(-10_000, 0));
        var captions = Element<CanvasGroup>("Captions").Stretch();
        // The order matters: the cover lies at the back, so that it catches clicks without taking
        // them from the skip button.
        var canvas = Canvas("Comic", CanvasOrder.Comic, cover, captions, SkipPanel());
        canvas.Area = CanvasArea.Landscape;
        return canvas
            .With(new CutscenePanel { TextPanelPrefab = Caption, TextsContainer = captions.Rect, TextPanelScreenMargin = new(60, 230) }).Object;
    }

    private static SceneObject Caption()
    {
        var paper = BoxStyle.Empty.Filled(Palette.Bone.Lighter(0.3f), Palette.Bone).Rimmed(Palette.Night, 7) with
        {
            Corner = 4,
            Shadow = Palette.Night.WithAlpha(0.75f),
            ShadowBlur = 1,
            ShadowOffset = new(12, 12),
            Grain = 0.05f,
        };
        var text = Label("", Lettering.Title with { Color = Palette.Night });
        // The width is fixed and the height follows the text, so a longer translation makes the
        // box taller.
        var box = Column(0, text).Pad(new Edges(CutsceneTextPanel.Margin, 32)).With(new Box { Style = paper }).Width(CutsceneTextPanel.Width).Fit(width: false);
        return box.With(new CutsceneTextPanel { Group = box.Object.Add(new CanvasGroup()), TextLabel = text }).Object;
    }

    private static Box SkipPanel()
    {
        var label = Small("").In(Palette.Bone).OneLine();
        // The label starts empty; the listener supplies the text and swaps it when the window
        // changes between narrow and wide.
        label.With(new WidthListener(isWide =>
            label.Text = Texts.Translate(isWide ? "UI/CUTSCENE/HOLD_KEY_TO_SKIP" : "UI/CUTSCENE/HOLD_TO_SKIP")));
        var button = Pill(label).Pad(new Edges(36, 22)).Fit().Pin(Anchor.Right, -60, 0);
        var fill = Image(HudArt.Ring).Stretch();
        fill.Fill = ImageFill.Radial;
        fill.Color = Palette.EmberLit;
        // Later children lie on top: the plate, then the radial fill that shows the progress, then
        // the icon.
        var ring = Element<CanvasGroup>("Progress", Box(Plates.Pill with { Corner = 100 }).Stretch(), fill,
            Image(IconBook.Get("forward"), 80).Pin(Anchor.Center)).Size(200, 200).Pin(Anchor.Center);
        // The ring shares the panel with the button and must not take the pointer from it while
        // the player holds.
        ring.BlocksPointer = false;
        return Box(BoxStyle.Empty).Named("Skip").Holds(button, ring.Off()).Size(560, 170).Pin(Anchor.BottomRight, 0, 20)
            .With(new CutsceneSkipPanel { SkipButton = button.Object, SkipIndicator = fill, IndicatorRoot = ring.Rect });
    }
}
