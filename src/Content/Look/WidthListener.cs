namespace MorvaneWorld.Content.Look;

/// <summary>Adapts details to a wide or a narrow window, also when the window is resized.</summary>
/// <param name="adapt">Called with <see cref="ScreenMetrics.IsWide"/>.</param>
internal sealed class WidthListener(Action<bool> adapt) : WindowLayout
{
    protected override void Arrange() => adapt(ScreenMetrics.IsWide);
}
