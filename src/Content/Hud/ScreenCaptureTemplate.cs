/*
 * Builds the canvas with the camera button, the notice that a picture was saved, and a white
 * flash, and passes them to ScreenCaptureCanvas.
 */
using MorvaneWorld.Hud;

namespace MorvaneWorld.Content.Hud;

public static class ScreenCaptureTemplate
{
    public static SceneObject Build()
    {
        var flash = Box(BoxStyle.Empty.Filled(Color.White)).Stretch();
        // The flash is the last child and covers the whole canvas, so it would otherwise catch the
        // presses meant for the camera button.
        flash.TakesPointer = false;
        // Folder names are not markup.
        var folder = Small("").Centered().OneLine().ShrinkTo(22);
        folder.HasMarkup = false;
        var notice = Element<CanvasGroup>(
            "Saved",
            Panel(Text(Texts.Translate("UI/ENVIRO/PICTURE_SAVED")).Centered(), folder).Fit(width: false).Width(945).Pin(Anchor.Bottom))
            .Pin(Anchor.Bottom, 0, 260);
        notice.BlocksPointer = false;
        return Canvas(
            "Screen capture",
            CanvasOrder.ScreenCapture,
            IconButton(IconBook.Get("camera"), 148).Explained("UI/TOOLTIPS/PICTURE").Pin(Anchor.BottomRight, -60, 76).Out(out var button),
            notice,
            flash)
            .With(new ScreenCaptureCanvas { TakeScreenshotButton = button, Flash = flash, Notice = notice, SavedIn = folder }).Object;
    }
}
