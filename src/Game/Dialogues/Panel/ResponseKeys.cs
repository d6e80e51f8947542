namespace MorvaneWorld.Dialogues;

/// <summary>
/// Chooses a response by keyboard: by its number, or with the arrow keys and then Return or Space. A single response needs no selection.
/// </summary>
public sealed class ResponseKeys(List<DialogResponse> responses)
{
    private DialogResponse? selected;
    private readonly VisibleTime visible = new();

    /// <summary>Earlier presses, also those of the pointer, were meant for the line.</summary>
    public bool AreReadable => visible.IsEnough;

    /// <summary>To be called in every frame in which the panel accepts keys.</summary>
    public void Update()
    {
        var count = 0;
        while (count < responses.Count && responses[count].IsOffered)
            count++;
        // A single response is skipped like a line.
        visible.Needed = responses.Count(response => response.Object.ActiveSelf) == 1 ? VisibleTime.Shortest : VisibleTime.Reading;
        visible.Update(responses.Exists(response => response.Group.Alpha > 0));
        if (count == 0)
            Select(null);
        if (!AreReadable)
            return;
        if (Shortcut.IsPressed(Key.Down))
            Move(1, count);
        else if (Shortcut.IsPressed(Key.Up))
            Move(-1, count);
        if ((selected ?? (count == 1 ? responses[0] : null)) is { } chosen)
            MainKey.Press(chosen.ResponseButton);
        if (Shortcut.PressedNumber is { } number && number <= count)
            Shortcut.Press(responses[number - 1].ResponseButton, Shortcut.KeyOf(number));
    }

    private void Move(int step, int count)
    {
        if (!Shortcut.IsInFront(responses[0].ResponseButton))
            return;
        var at = selected is null ? -1 : responses.IndexOf(selected);
        Select(responses[at < 0 ? (step > 0 ? 0 : count - 1) : (at + step + count) % count]);
    }

    private void Select(DialogResponse? response)
    {
        if (selected == response)
            return;
        selected?.ShowFrame(false);
        selected = response;
        selected?.ShowFrame(true);
    }
}
