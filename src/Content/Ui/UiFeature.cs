namespace MorvaneWorld.Content.Ui;

/// <summary>The message box, the popups and the tooltips that any feature can show.</summary>
public sealed class UiFeature : Feature
{
    public override IEnumerable<WindowKind> Windows => [WindowKind.Of<MessageBoxContent>(MessageWindows.MessageBox), .. PopupWindows.All];

    public override IEnumerable<Installer> Project(GameSetup setup) => [TooltipTemplate.Installer];
}
