/*
 * Passes typed lines to CommandRunner and prints what it returns. Submitting a line runs
 * SendInput, which also records it in the history that the arrow keys walk through. The canvas
 * starts hidden and is switched by Show and Hide.
 */
namespace MorvaneWorld.Core;

/// <summary>The input and output of the developer console. The arrow keys recall earlier lines.</summary>
public sealed class ConsoleWindow : Component
{
    private const string WELCOME_MESSAGE = "Game console v. 0.1. Press TAB to close. Type help to see all available commands";

    /// <summary>Maximum number of characters. The beginning of a longer output is removed.</summary>
    private const int MaxOutputLength = 20_000;

    private readonly List<string> history = [];
    [Inject] private CommandRunner runner = null!;
    /// <summary>
    /// Position in the history. After a line is sent it equals the count, one past the end, so the
    /// up key recalls the newest line.
    /// </summary>
    private int currentCommand;

    public required UiCanvas Canvas { get; init; }

    public required Label Output { get; init; }

    public required ScrollView Scroll { get; init; }

    public required TextField Input { get; init; }

    public bool IsShown => Canvas.Object.ActiveSelf;

    private void Construct()
    {
        Input.Submitted += _ => SendInput();
        Canvas.Object.ActiveSelf = false;
    }

    public void Show()
    {
        if (Output.Text.Length == 0)
            PrintOutput(WELCOME_MESSAGE);
        Canvas.Object.ActiveSelf = true;
        Input.Activate();
    }

    public void Hide()
    {
        Canvas.Object.ActiveSelf = false;
        Input.SetQuietly("");
    }

    public void Clear()
    {
        Output.Text = "";
        Input.SetQuietly("");
    }

    public void PrintOutput(string message)
    {
        var text = Output.Text.Length == 0 ? message : $"{Output.Text}\n{message}";
        // Keeps the last 20,000 characters, so the first visible line may be cut in the middle.
        Output.Text = text.Length > MaxOutputLength ? text[^MaxOutputLength..] : text;
        // Waits for the layout, so that the scroll position applies to the new text.
        Host.Current.Ui.AfterLayout(() => Scroll.VerticalPosition = 0f);
    }

    protected override void OnUpdate()
    {
        var input = Host.Current.Input;
        if (input.IsPressed(Key.Up))
            Recall(currentCommand - 1);
        if (input.IsPressed(Key.Down))
            Recall(currentCommand + 1);
    }

    private void SendInput()
    {
        var line = Input.Text;
        if (line.Length == 0)
            return;
        PrintOutput($"> {line}");
        // A repeated line moves to the end: a, b, a is kept as b, a.
        history.Remove(line);
        history.Add(line);
        currentCommand = history.Count;
        Input.SetQuietly("");
        if (runner.Run(line) is { Length: > 0 } answer)
            PrintOutput(answer);
        // Holding the left shift key closes the window after the command. Otherwise the input is
        // activated again, unless the command itself, such as pause, hid the window.
        if (Host.Current.Input.IsHeld(Key.LeftShift))
            Hide();
        else if (IsShown)
            Input.Activate();
    }

    private void Recall(int index)
    {
        if (history.Count == 0)
            return;
        // With 3 lines, the index stays from 0 to 2, so further presses at either end recall the
        // same line.
        currentCommand = Math.Clamp(index, 0, history.Count - 1);
        Input.Text = history[currentCommand];
        Input.Activate();
    }
}
