using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Ui;

/// <summary>The message box and the popups that any feature can show.</summary>
public sealed class UiFeature : Feature
{
    public override IEnumerable<WindowKind> Windows => [WindowKind.Of<MessageBoxContent>(MessageWindows.MessageBox), .. PopupWindows.All];
}
