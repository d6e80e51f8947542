namespace MorvaneWorld.Ui;

/// <summary>Arranges elements when they appear, and anew when the game's window or the own element changes its size.</summary>
public abstract class WindowLayout : Component
{
    private bool isDue;

    protected abstract void Arrange();

    protected override void OnEnabled()
    {
        Host.Current.Screen.Resized += ArrangeLater;
        Arrange();
    }

    protected override void OnDisabled() => Host.Current.Screen.Resized -= ArrangeLater;

    protected override void OnRectChanged() => ArrangeLater();

    /// <summary>
    /// Waits for the end of the layout, because it may change the same element again. A resized window usually changes the element too, which is
    /// then arranged only once.
    /// </summary>
    private void ArrangeLater()
    {
        if (isDue)
            return;
        isDue = true;
        Host.Current.Ui.AfterLayout(() =>
        {
            isDue = false;
            if (!IsDestroyed && IsActiveAndEnabled)
                Arrange();
        });
    }
}
