namespace MorvaneWorld.Engine.Ui;

/// <summary>The keyboard focus. A click sets it, Tab moves it to the next control.</summary>
public sealed class Focus
{
    private readonly UserInterface ui;

    internal Focus(UserInterface ui) => this.ui = ui;

    public SceneObject? Selected { get; private set; }

    /// <summary>Whether the focus was moved by keyboard. The control then shows it.</summary>
    public bool IsKeyboardFocus { get; private set; }

    /// <param name="byKey">Whether the control shows the focus, and Return and Space press it.</param>
    public void Select(SceneObject? next, bool byKey = false)
    {
        IsKeyboardFocus = byKey && next is not null;
        if (Selected == next)
            return;
        var last = Selected;
        Selected = next;
        if (last is { IsDestroyed: false })
            Notify<IDeselect>(last, static handler => handler.OnDeselect());
        if (next is not null && Selected == next)
            Notify<ISelect>(next, static handler => handler.OnSelect());
    }

    internal void ClearUnless(SceneObject? pressed)
    {
        if (Selected is not null && Selected != pressed)
            Select(null);
    }

    internal void Read(Input input)
    {
        // A control must not keep the keyboard after it has disappeared with its canvas.
        if (Selected is { } selected && (selected.IsDestroyed || !selected.ActiveInHierarchy || !CanKeepFocus(selected)))
            Select(null);
        // Escape also does what it does without a text field, so that one press closes a window.
        if (input.IsPressed(Key.Escape))
            Selected?.GetComponent<TextField>()?.Cancel();
        // Updated before the keys are handled, so that a key that ends text input has no other effect in the same frame.
        input.TextHasFocus = Selected?.GetComponent<TextField>() is not null;
        foreach (var press in input.TypedKeys)
        {
            if (press.Key == Key.Tab)
                Move(press.WithShift ? -1 : 1);
            else if (!press.Repeated && IsKeyboardFocus && press.Key is Key.Return or Key.Space && !input.TextHasFocus)
                PressSelected(input, press.Key);
        }
    }

    /// <summary>If a popup has covered the control, the key is meant for the popup.</summary>
    private void PressSelected(Input input, Key key)
    {
        if (Selected is not { } selected)
            return;
        if (ui.IsCovered((RectTransform)selected.Transform))
        {
            Select(null);
            return;
        }

        // First, so that the key does nothing to a window that the press opens or uncovers.
        input.MarkHandled(key);
        Notify<ISubmit>(selected, static handler => handler.OnSubmit());
    }

    /// <summary>A text field may be selected before its window fades in.</summary>
    private bool CanKeepFocus(SceneObject control) =>
        IsKeyboardFocus ? IsClickable(control) : UserInterface.IsShown((RectTransform)control.Transform, out _);

    /// <summary>Clicks pass through some groups, for example behind a drawer. Keys must not reach them either.</summary>
    private static bool IsClickable(SceneObject control)
    {
        for (var at = (RectTransform?)control.Transform; at is not null; at = at.ParentRect)
        {
            if (at.CanvasGroup is { BlocksPointer: false })
                return false;
        }

        return UserInterface.IsShown((RectTransform)control.Transform, out var alpha) && alpha > 0;
    }

    /// <summary>The pages of a pager lie beside its viewport, from where no list can scroll them into view.</summary>
    private static bool IsOnHiddenPage(Control control)
    {
        var middle = control.Rect.ScreenRect.Center.X;
        for (var at = control.Rect.ParentRect; at is not null; at = at.ParentRect)
        {
            if (at.Object.GetComponent<ScrollView>() is { Horizontal: true })
                return false;
            if (at.Mask is not null && (middle < at.ScreenRect.X || middle > at.ScreenRect.Right))
                return true;
        }

        return false;
    }

    private static void Notify<T>(SceneObject about, Action<T> call)
        where T : class
    {
        foreach (var component in about.Components.ToArray())
        {
            if (component is T handler)
                Guard.Run(() => call(handler), component.ToString());
        }
    }

    /// <summary>Moves to the next control of the frontmost canvas that has any.</summary>
    private void Move(int step)
    {
        for (var i = ui.Layers.Count - 1; i >= 0; i--)
        {
            if (!UserInterface.IsShown(ui.Layers[i].Rect, out _))
                continue;
            var controls = ui.Layers[i].Object.GetComponentsInChildren<Control>();
            var at = Math.Max(controls.FindIndex(control => control.Object == Selected), step > 0 ? -1 : 0);
            for (var left = controls.Count; left > 0; left--)
            {
                at = (at + step + controls.Count) % controls.Count;
                if (!IsStop(controls[at]))
                    continue;
                Select(controls[at].Object, byKey: true);
                controls[at].Object.GetComponentInParents<ScrollView>()?.Reveal(controls[at].Rect);
                return;
            }
        }
    }

    private bool IsStop(Control control) => control is { IsInteractable: true, TakesFocus: true } and not Toggle { CanFlip: false }
        && IsClickable(control.Object) && !IsOnHiddenPage(control) && !ui.IsCovered(control.Rect);
}
