namespace MorvaneWorld.Ui;

public static class LabelExtensions
{
    /// <summary>Sets the text; without one the label takes no room in its layout.</summary>
    public static void ShowOrHide(this Label label, string text) => (label.Text, label.Object.ActiveSelf) = (text, text.Length > 0);
}
