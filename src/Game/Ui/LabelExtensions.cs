namespace MorvaneWorld.Ui;

public static class LabelExtensions
{
    /// <summary>Sets the text. A label without text is hidden, so that it takes no space.</summary>
    public static void ShowOrHide(this Label label, string text)
    {
        label.Text = text;
        label.Object.ActiveSelf = text.Length > 0;
    }
}
