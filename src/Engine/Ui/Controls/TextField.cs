using System.Text;

namespace MorvaneWorld.Engine.Ui;

/// <summary>A text input with one or several lines, caret, selection and clipboard. Uses the common keyboard shortcuts.</summary>
public sealed partial class TextField : Control, IBeginDrag, IDrag, IPointerClick
{
    private int caret;
    private int mark;
    private double lastClick;
    private string beforeEdit = "";
    private string text = "";

    /// <summary>Shows the text. Its markup is disabled.</summary>
    public Label? Label { get; set; }

    /// <summary>Visible while the field is empty.</summary>
    public Label? Hint { get; set; }

    /// <summary>A thin element that marks the caret.</summary>
    public RectTransform? CaretMark { get; set; }

    /// <summary>Drawn behind the selection.</summary>
    public Sketch? Highlight { get; set; }

    /// <summary>Maximum length; 0 for no limit.</summary>
    public int MaxLength { get; set; }

    public bool IsMultiline { get; set; }

    /// <summary>Whether Escape leaves the text as the player has changed it.</summary>
    public bool KeepsTextOnEscape { get; set; }

    /// <summary>Called for each typed character. Returns the character to insert, or '\0' for none.</summary>
    public Func<char, char>? Filter { get; set; }

    public string Text
    {
        get => text;
        set => Replace(value ?? "", tell: true);
    }

    /// <summary>Position of the caret, from 0 to the length of the text.</summary>
    public int Caret
    {
        get => caret;
        set
        {
            caret = mark = Math.Clamp(value, 0, Text.Length);
            Show();
        }
    }

    public bool IsFocused => Host.Current.Ui.Focus.Selected == Object;

    /// <summary>Raised after each edit, and after the text was set to another value.</summary>
    public Listeners<string> Changed { get; set; } = new();

    /// <summary>Raised when the field loses the focus or Return ends a single-line input.</summary>
    public Listeners<string> EditEnded { get; set; } = new();

    /// <summary>Raised when Return is pressed in a single-line field.</summary>
    public Listeners<string> Submitted { get; set; } = new();

    private (int Start, int End) Selection => (Math.Min(caret, mark), Math.Max(caret, mark));

    public void SetQuietly(string value) => Replace(value, tell: false);

    public void Activate() => Host.Current.Ui.Focus.Select(Object);

    /// <summary>Leaves the field, and usually restores the text from before the edit.</summary>
    public void Cancel()
    {
        if (!KeepsTextOnEscape)
            Replace(beforeEdit, tell: true);
        Host.Current.Ui.Focus.Select(null);
    }

    public void SelectAll()
    {
        mark = 0;
        caret = Text.Length;
        Show();
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (!IsInteractable || Label?.Rect.FromScreen(pointer.Position) is not { } local)
            return;
        caret = mark = Math.Clamp(Label.IndexAt(local), 0, Text.Length);
        Show();
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!IsInteractable || Label?.Rect.FromScreen(pointer.Position) is not { } local)
            return;
        caret = Math.Clamp(Label.IndexAt(local), 0, Text.Length);
        Show();
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        var now = Host.Current.Clock.RealTime;
        if (now - lastClick < 0.35)
        {
            mark = TextBoundaries.WordStart(Text, caret);
            caret = TextBoundaries.WordEnd(Text, caret);
            Show();
        }

        lastClick = now;
    }

    public override void OnSelect()
    {
        base.OnSelect();
        beforeEdit = Text;
        Host.Current.Input.TextHasFocus = true;
        if (Host.Current.Ui.Focus.IsKeyboardFocus)
            SelectAll();
        Show();
    }

    public override void OnDeselect()
    {
        base.OnDeselect();
        mark = caret;
        Show();
        EditEnded.Invoke(Text);
    }

    protected override ControlState FindState() => IsInteractable && IsFocused ? ControlState.Selected : base.FindState();

    protected internal override void OnStarted() => Show();

    protected internal override void OnUpdate()
    {
        if (!IsFocused)
            return;
        var input = Host.Current.Input;
        var written = input.TypedText;
        foreach (var press in input.TypedKeys)
        {
            // In a slow frame, the last characters arrive in the same frame as Return.
            if (press.Key == Key.Return && !IsMultiline && written.Length > 0)
            {
                Write(written);
                written = "";
            }

            Press(press, input);
        }

        if (written.Length > 0 && IsFocused)
            Write(written);
        if (CaretMark is { } line)
            line.Object.Require<Graphic>().Alpha = Host.Current.Clock.ScreenTime % 1.1 < 0.6 ? 1f : 0.15f;
    }

    protected internal override void OnRectChanged() => Show();

    /// <summary>Replaces the selection by a text, as one edit. The selection stays if the field accepts no character of the text.</summary>
    public void Write(string written)
    {
        var (start, end) = Selection;
        var room = MaxLength > 0 ? MaxLength - (Text.Length - (end - start)) : int.MaxValue;
        var accepted = new StringBuilder();
        foreach (var typed in written)
        {
            if (accepted.Length >= room)
                break;
            var character = typed is '\r' or '\t' ? ' ' : typed;
            if (character == '\n' && !IsMultiline)
                character = ' ';
            if (char.IsControl(character) && character != '\n')
                continue;
            if (Filter is { } filter)
                character = filter(character);
            if (character != '\0')
                accepted.Append(character);
        }

        if (accepted.Length > 0)
            Edit(string.Concat(Text.AsSpan(0, start), accepted.ToString(), Text.AsSpan(end)), start + accepted.Length);
    }

    /// <summary>The rectangles of the selection, relative to the label's upper left corner.</summary>
    public IEnumerable<(float X, float Top, float Width, float Height)> SelectedAreas()
    {
        var (start, end) = Selection;
        if (Label is not { } label)
            yield break;
        for (var i = start; i < end;)
        {
            var from = label.CaretAt(i);
            var last = from;
            var j = i;
            while (j < end)
            {
                var next = label.CaretAt(j + 1);
                if (next.Top != from.Top)
                    break;
                last = next;
                j++;
            }

            yield return (from.X, from.Top, Math.Max(4f, last.X - from.X), from.Height);
            i = Math.Max(j, i + 1);
        }
    }

    private void Edit(string edited, int newCaret)
    {
        caret = mark = Math.Clamp(newCaret, 0, edited.Length);
        Replace(edited, tell: true);
    }

    private void Replace(string value, bool tell)
    {
        if (MaxLength > 0 && value.Length > MaxLength)
            value = value[..MaxLength];
        var differs = value != text;
        text = value;
        caret = Math.Min(caret, text.Length);
        mark = Math.Min(mark, text.Length);
        Show();
        if (differs && tell)
            Changed.Invoke(text);
    }

    /// <summary>Updates label, caret and selection, and scrolls the caret into view.</summary>
    private void Show()
    {
        if (Label is not { } label || !IsActiveAndEnabled)
            return;
        label.Text = Text;
        if (Hint is { } hint)
            hint.Object.ActiveSelf = Text.Length == 0;
        // An empty label has no line, so the caret is placed on that of the hint.
        var (x, top, height) = Text.Length == 0 && Hint is not null ? Hint.CaretAt(0) : label.CaretAt(caret);
        if (!IsMultiline && label.Rect.ParentRect is { } window)
            KeepInView(label, window, x, label.CaretAt(Text.Length).X);
        if (CaretMark is { } line)
        {
            line.Object.ActiveSelf = IsFocused;
            line.AnchoredPosition = new Vector2(x, -top - height * 0.1f);
            line.Height = height * 0.8f;
        }

        if (Highlight is { } highlight)
        {
            highlight.Object.ActiveSelf = caret != mark;
            highlight.Redraw();
        }
    }

    private static void KeepInView(Label label, RectTransform window, float caret, float end)
    {
        var room = window.Size.X - 6f;
        // Do not scroll further left than necessary. The text may have been shortened, or the field widened.
        var shift = MathF.Max(label.Rect.AnchoredPosition.X, room - end);
        if (caret + shift > room)
            shift = room - caret;
        if (caret + shift < 0f)
            shift = -caret;
        label.Rect.AnchoredPosition = label.Rect.AnchoredPosition with { X = MathF.Min(0f, shift) };
    }
}
