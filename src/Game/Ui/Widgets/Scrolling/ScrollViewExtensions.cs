namespace MorvaneWorld.Ui;

public static class ScrollViewExtensions
{
    /// <summary>Stands still at its beginning.</summary>
    public static void ResetToTop(this ScrollView view)
    {
        view.StopMovement();
        view.VerticalPosition = 1f;
    }
}
