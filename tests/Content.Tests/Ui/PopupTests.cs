using MorvaneWorld.Content.Ui;

namespace MorvaneWorld.Tests.Content.Ui;

public sealed class PopupTests : IDisposable
{
    private readonly AuthoredWindows windows = new(PopupWindows.All);

    public void Dispose() => windows.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(3.16f)]
    public void Button_has_the_width_that_the_content_asks_for(float widening)
    {
        Host.Current.Screen.Resize(Screen.DefaultWidth, 2000, widening);
        var popup = windows.Show<ImageDescriptionOneButtonPopupTemplateWindow>(new ImageDescriptionOneButtonPopupTemplateWindow.Content()
            .Add(PopupProperty.Text01, "A text that leaves more room than the button needs")
            .Add(PopupProperty.AcceptButton, "OK")
            .Add(PopupProperty.AcceptButton, 640));
        windows.Frames(3);
        Assert.Equal(640, popup.Core.Accept!.Button.Rect.Size.X);
    }
}
