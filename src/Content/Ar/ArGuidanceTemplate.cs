/*
 * Builds the interface of the AR scene as several canvases under one root, which carries ARStateUI
 * and the tutorial's controller. Build creates the help button, hint, tips and prompt and passes
 * them to ARStateUI; Arrow and Tutorial attach their own components. The help button, the hint and
 * both dialogs start switched off, while the tips stay active but transparent. The canvas orders
 * are relative to the enviro's HUD: the arrow is lowest, then the tips, both under the HUD, and
 * the dialogs are above it.
 */
using MorvaneWorld.Ar;

namespace MorvaneWorld.Content.Ar;

/// <summary>The UI of the AR scene: hint, tips and arrow. The tutorial and the offer of 3D are above the enviro's buttons.</summary>
internal static class ArGuidanceTemplate
{
    private const float PanelWidth = 960;
    private const float PageWidth = 840;

    private static readonly ArSettings Settings = new(20, 10, 15, 3);

    /// <summary>
    /// Each term is the last part of a key, so "LIGHT" becomes "UI/AR/TIP/LIGHT" in Tip.
    /// </summary>
    private static readonly (NotTrackingReason Reason, string Icon, string Term)[] Tips =
    [
        (NotTrackingReason.InsufficientLight, "warning", "LIGHT"),
        (NotTrackingReason.InsufficientFeatures, "down", "FEATURES"),
        (NotTrackingReason.ExcessiveMotion, "speed", "MOTION"),
        (NotTrackingReason.Relocalizing, "compass", "RELOCALIZING"),
        (NotTrackingReason.CameraUnavailable, "camera", "NO_CAMERA"),
    ];

    public static SceneObject Build(Camera camera)
    {
        var help = IconButton(IconBook.Get("question")).Explained("UI/MENU/HINTS").Pin(Anchor.BottomRight, -40, 56).Off();
        var hint = Plate(Column(6, Text(Translate("HINT")).Centered(), Small(Translate("KEYS")).Centered()).Grow())
            .Pin(Anchor.Bottom, 0, 210).Off();
        var tips = Array.ConvertAll(Tips, tip => Tip(tip.Reason, tip.Icon, tip.Term));
        // Looks like the other tips but stands for no tracking problem, so its reason is None and
        // it is given to ARStateUI separately from the array.
        var smallPlane = Tip(NotTrackingReason.None, "search", "SMALL_PLANE");
        var root = Canvas("AR tips", CanvasOrder.EnviroHud - 1, help, hint, smallPlane).Holds(tips);

        var prompt = Dialog(
            "AR switch prompt",
            Name(Translate("SWITCH/TITLE")),
            Divider(),
            Text(Translate("SWITCH/TEXT")).Centered(),
            Space(8),
            Row(
                Gap,
                Button(Translate("SWITCH/CANCEL")).Grow().Out(out var cancel),
                PrimaryButton(Translate("SWITCH/CONFIRM")).Grow().Out(out var confirm)));

        // The tutorial's controller is put on the root, since its own canvas starts switched off
        // and a component there would be off with it.
        root.Holds(Arrow(camera), prompt, Tutorial(root.Object));
        return root.With(new ARStateUI
        {
            Settings = Settings,
            HelpButton = help,
            BottomText = hint.Object,
            ProblemTips = tips,
            PostPlanePanel = smallPlane,
            SwitchPrompt = prompt.Object,
            SwitchButton = confirm,
            CancelButton = cancel,
        }).Object;
    }

    private static string Translate(string term) => Texts.Translate($"UI/AR/{term}");

    /// <summary>
    /// The width is fixed and just the height follows the content, so longer translations wrap and
    /// make the plate taller.
    /// </summary>
    private static Row Plate(params ReadOnlySpan<Part> children) =>
        Row(28, children).With(new Box { Style = Plates.Pill with { Corner = 36 } }).Pad(new Edges(40, 28)).Width(PanelWidth).Fit(width: false);

    private static ArProblemPanel Tip(NotTrackingReason reason, string icon, string term)
    {
        // The group starts transparent and lets the pointer through. Creating it here does not
        // attach it: the chain below must add it to the plate before it can affect anything there.
        var tip = new ArProblemPanel { Reason = reason, Group = new CanvasGroup { Alpha = 0, BlocksPointer = false } };
        Plate(Image(IconBook.Get(icon), 84), Text(Translate($"TIP/{term}")).Grow()).Pin(Anchor.Top, 0, -230).With(tip.Group).With(tip);
        return tip;
    }

    /// <summary>
    /// Dims what is behind and centres a panel of fixed width that grows in height. It is returned
    /// switched off, so someone has to activate its canvas.
    /// </summary>
    private static UiCanvas Dialog(string name, params ReadOnlySpan<Part> children) =>
        Canvas(name, CanvasOrder.EnviroHud + 1, Dim(), Panel(children).Width(PanelWidth).Fit(width: false).Pin(Anchor.Center)).Off();

    /// <summary>
    /// Three nested elements keep the movements apart: the outer one is the indicator as a whole,
    /// the middle one is given as the arrow, and the picture inside bounces. Merging them would let
    /// one movement overwrite another.
    /// </summary>
    private static UiCanvas Arrow(Camera camera)
    {
        var picture = Image(IconBook.Get("pointer"), 176).Pin(Anchor.Center);
        var turned = Element<CanvasGroup>("Arrow", picture).Size(200, 200).Pin(Anchor.Center);
        var indicator = Element<CanvasGroup>("Indicator", turned).Size(200, 200).Pin(Anchor.Center);
        var bouncing = new BouncingObject { Target = picture.Rect, BouncedPosition = -24, ApproachSpeed = 1.2f };
        indicator.With(bouncing).With(new ARTargetIndicator
        {
            Camera = camera,
            Group = indicator,
            Arrow = (RectTransform)turned.Transform,
            Bouncing = bouncing,
        });
        var canvas = Canvas("AR target", CanvasOrder.EnviroHud - 2, indicator);
        // The arrow is just shown, so its canvas must not keep the pointer from what lies below.
        canvas.TakesPointer = false;
        canvas.Area = CanvasArea.Window;
        return canvas;
    }

    private static UiCanvas Tutorial(SceneObject root)
    {
        // The pager has three pages and there is one dot for each, in the same order. A further
        // page needs a further dot, a picture and two texts.
        var pager = Pager(PageWidth, Page(1), Page(2), Page(3));
        Box[] dots = [Dot(), Dot(), Dot()];
        var canvas = Dialog(
            "AR tutorial",
            Element<CanvasGroup>("Pages", pager).Height(860).Cut(),
            Row(20).Place(Align.Center).Holds(dots),
            Space(4),
            PrimaryButton(Texts.Translate("COMMON/CONTINUE")).Compact().Out(out var next));
        root.Add(new ArTutorialController
        {
            TutorialCanvas = canvas.Object,
            SlidesPanel = pager,
            NavImages = dots,
            ActiveAlpha = Color.White,
            InactiveAlpha = Color.White.WithAlpha(0.25f),
            NextButton = next,
            NextText = next.TextLabel(),
        });
        return canvas;

        // A corner of 11 is half of 22, which makes the box a circle.
        static Box Dot() => Box(BoxStyle.Empty.Filled(Palette.Ember) with { Corner = 11 }).Size(22, 22);

        // The number selects the picture as well as the texts: page 2 uses
        // "UI/AR/TUTORIAL/2/TITLE" and the matching "TEXT".
        static Column Page(int number) => Column(
            Gap,
            Sketch("Picture", (canvas, size) => ArTutorialPictures.Draw(canvas, size, number)).Height(540),
            Name(Translate($"TUTORIAL/{number}/TITLE")),
            Text(Translate($"TUTORIAL/{number}/TEXT")).Centered());
    }
}
