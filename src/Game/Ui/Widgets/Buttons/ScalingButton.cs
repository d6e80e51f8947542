namespace MorvaneWorld.Ui;

/// <summary>A button that can be resized to its text.</summary>
public class ScalingButton : Button
{
    public required RectTransform TextRect { get; init; }

    public required RectTransform MainRect { get; init; }

    public void Rescale()
    {
        TextRect.MarkLayout();
        Host.Current.Ui.AfterLayout(MainRect.MarkLayout);
    }
}
