namespace MorvaneWorld.Ui;

public static class LabelExtensions
{
    /// <summary>Sets the text. A label without text is hidden, so that it takes no space.</summary>
    public static void ShowOrHide(this Label label, string text) => (label.Text, label.Object.ActiveSelf) = (text, text.Length > 0);
}
