/*
 * Builds the tooltip bubble on a canvas of its own and makes its TooltipView available through the
 * container. UiFeature returns the installer for the project, and the installer uses Build as the
 * source of the view.
 */
namespace MorvaneWorld.Content.Ui;

/// <summary>The bubble that explains what is under the mouse.</summary>
public static class TooltipTemplate
{
    private const float MaxWidth = 820;

    public static Installer Installer { get; } = new TooltipInstaller();

    public static SceneObject Build()
    {
        var bubble = Stack(Text("").Out(out var text)).Pad(new Edges(30, 16)).With(new Box { Style = Plates.Card.In(Palette.EdgeLit) })
            .With(new BoundedContentSizeFitter { FitsWidth = true, FitsHeight = true, MaxX = MaxWidth }).Pin(Anchor.BottomLeft).Fade(0);
        text.AvoidsShortEnd = true;
        var canvas = Canvas("Tooltips", CanvasOrder.Tooltips, bubble);
        canvas.Area = CanvasArea.Window;
        canvas.TakesPointer = false;
        // Canvas and bubble both start hidden, one disabled and one with alpha 0, so the view
        // receives both of them.
        canvas.Enabled = false;
        return canvas.With(new TooltipView { Canvas = canvas, Bubble = bubble.Object.Require<CanvasGroup>(), Label = text }).Object;
    }

    private sealed class TooltipInstaller : Installer
    {
        public override void Install(Container container) => container.Bind<TooltipView>().FromCopyOf(Build).AtOnce();
    }
}
