namespace MorvaneWorld.Ui;

/// <summary>Lets Enter press the main button of a popup, unless another control has the focus.</summary>
public static class EnterKey
{
    /// <summary>Call it every frame while the popup is visible.</summary>
    public static void Press(Button? main)
    {
        if (main is null || Host.Current is not { Ui: { Focus.IsKeyboardFocus: false } ui, Input: { TextHasFocus: false } input }
            || !input.IsPressed(Key.Return))
            return;
        // Do nothing if something covers the button.
        var hits = new List<RectTransform>();
        ui.HitTest(main.Rect.ScreenRect.Center, hits);
        if (hits.Count > 0 && hits[0].Object.GetComponentInParents<Button>() == main)
            main.Press();
    }
}
