namespace MorvaneWorld.Ui;

/// <summary>Arranges elements when they appear, and anew when the game's window or the own element changes its size.</summary>
public abstract class WindowLayout : Component
{
    protected abstract void Arrange();

    protected override void OnEnabled()
    {
        Host.Current.Screen.Resized += Arrange;
        Arrange();
    }

    protected override void OnDisabled() => Host.Current.Screen.Resized -= Arrange;

    /// <summary>Waits for the end of the layout, because it may change the same element again.</summary>
    protected override void OnRectChanged() => Host.Current.Ui.AfterLayout(() =>
    {
        if (!IsDestroyed && IsActiveAndEnabled)
            Arrange();
    });
}
