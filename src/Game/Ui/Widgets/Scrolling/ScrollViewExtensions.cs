namespace MorvaneWorld.Ui;

public static class ScrollViewExtensions
{
    /// <summary>Stops the movement and scrolls to the top.</summary>
    public static void ResetToTop(this ScrollView view)
    {
        view.StopMovement();
        view.VerticalPosition = 1f;
    }
}
