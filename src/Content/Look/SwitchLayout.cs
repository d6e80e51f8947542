using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Look;

/// <summary>Shows a switch for a finger in a narrow window, and for a mouse in a wide one.</summary>
internal sealed class SwitchLayout : WindowLayout
{
    public required SceneObject Slide { get; init; }

    public required SceneObject Field { get; init; }

    protected override void Arrange()
    {
        Slide.ActiveSelf = !ScreenMetrics.IsWide;
        Field.ActiveSelf = ScreenMetrics.IsWide;
    }
}
