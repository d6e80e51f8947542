using MorvaneWorld.Content.Icons;
using MorvaneWorld.Hud;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Hud;

public static class ScreenCaptureTemplate
{
    public static SceneObject Build()
    {
        var flash = Box(BoxStyle.Empty.Filled(Color.White)).Stretch();
        flash.TakesPointer = false;
        return Canvas(
            "Screen capture",
            CanvasOrder.ScreenCapture,
            IconButton(IconBook.Get("camera"), 148).Pin(Anchor.BottomRight, -60, 76).Out(out var button),
            flash)
            .With(new ScreenCaptureCanvas { TakeScreenshotButton = button, Flash = flash }).Object;
    }
}
