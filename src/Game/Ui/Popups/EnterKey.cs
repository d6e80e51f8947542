namespace MorvaneWorld.Ui;

/// <summary>Enter presses the main button of a question, unless the keys have chosen another control.</summary>
public static class EnterKey
{
    /// <summary>To be called every frame while the question shows.</summary>
    public static void Press(Button? main)
    {
        if (main is null || Host.Current is not { Ui: { Focus.CameByKey: false } ui, Input: { TextHasFocus: false } input }
            || !input.IsPressed(Key.Return))
            return;
        // Something may lie over the question.
        var hits = new List<RectTransform>();
        ui.HitTest(main.Rect.ScreenRect.Center, hits);
        if (hits.Count > 0 && hits[0].Object.GetComponentInParents<Button>() == main)
            main.Press();
    }
}
