/*
 * Turns one typed key into a caret move, an edit, a clipboard action or a submit. OnUpdate passes
 * the typed keys to Press in order, once it has found the field focused. Moves end in MoveCaret,
 * which leaves the text alone, while changes go through Edit or Write, which can raise Changed.
 * The selection is whatever lies between caret and mark.
 */
namespace MorvaneWorld.Engine.Ui;

/// <summary>Keyboard shortcuts for moving the caret and editing.</summary>
public sealed partial class TextField
{
    private void Press(KeyPress press, Input input)
    {
        var (key, _, isControl, keepsMark) = press;
        var (start, end) = Selection;
        switch (key)
        {
            // A plain arrow only collapses the selection to that side, so these two cases must
            // come before the general ones.
            case Key.Left when start != end && !keepsMark:
                MoveCaret(start, false);
                break;
            case Key.Right when start != end && !keepsMark:
                MoveCaret(end, false);
                break;
            case Key.Left:
                // WordStart stays put at the start of a word, hence the 1 less: in "ab cd", caret
                // 3 passes 2 and gets 0.
                MoveCaret(isControl ? TextBoundaries.WordStart(Text, caret - 1) : TextBoundaries.Previous(Text, caret), keepsMark);
                break;
            case Key.Right:
                MoveCaret(isControl ? TextBoundaries.WordEnd(Text, caret + 1) : TextBoundaries.Next(Text, caret), keepsMark);
                break;
            case Key.Up or Key.Down when IsMultiline:
                MoveCaretByLine(key == Key.Up ? -1 : 1, keepsMark);
                break;
            // Up gets here only in a single-line field, as Down does below.
            case Key.Home or Key.Up:
                MoveCaret(0, keepsMark);
                break;
            case Key.End or Key.Down:
                MoveCaret(Text.Length, keepsMark);
                break;
            case Key.Backspace or Key.Delete when start != end:
                Edit(Text.Remove(start, end - start), start);
                break;
            case Key.Backspace when caret > 0:
                var from = isControl ? TextBoundaries.WordStart(Text, caret - 1) : TextBoundaries.Previous(Text, caret);
                Edit(Text.Remove(from, caret - from), from);
                break;
            case Key.Delete when caret < Text.Length:
                // In "ab cd" with the caret at 2, WordEnd starts from 3 and returns 5, so " cd" is
                // removed.
                var to = isControl ? TextBoundaries.WordEnd(Text, caret + 1) : TextBoundaries.Next(Text, caret);
                Edit(Text.Remove(caret, to - caret), caret);
                break;
            case Key.Return when IsMultiline:
                Write("\n");
                break;
            case Key.Return:
                // Clear the focus first, because a handler may select another field.
                Host.Current.Ui.Focus.Select(null);
                // Losing the focus raises EditEnded through OnDeselect, so that event precedes
                // this one.
                Submitted.Invoke(Text);
                break;
            case Key.A when isControl:
                SelectAll();
                break;
            case Key.C or Key.X when isControl && start != end:
                input.Clipboard.Text = Text[start..end];
                if (key == Key.X)
                    Edit(Text.Remove(start, end - start), start);
                break;
            case Key.V when isControl:
                Write(input.Clipboard.Text);
                break;
        }
    }

    private void MoveCaret(int to, bool keepsMark)
    {
        caret = Math.Clamp(to, 0, Text.Length);
        if (!keepsMark)
            mark = caret;
        Show();
    }

    private void MoveCaretByLine(int step, bool keepsMark)
    {
        if (Label is not { } label)
            return;
        var (x, top, height) = label.CaretAt(caret);
        var own = label.Rect.Rect;
        // Aims at the middle of the neighbouring line: with top 40 and height 20, down probes 70
        // below the label's top and up 30.
        MoveCaret(label.IndexAt(new Vector2(own.X + x, own.Top - top - height * (0.5f + step))), keepsMark);
    }
}
