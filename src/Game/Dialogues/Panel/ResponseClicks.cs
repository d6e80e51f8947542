namespace MorvaneWorld.Dialogues;

/// <summary>
/// Tells a click on a response from quick clicks that skip lines. They often go on when the responses appear below the pointer, and a choice
/// cannot be undone.
/// </summary>
internal sealed class ResponseClicks
{
    /// <summary>Time in seconds after which even a player who clicks without a pause has noticed the responses.</summary>
    private const float NoticedTime = 1.5f;

    private readonly VisibleTime visible = new() { Needed = NoticedTime };
    private double pressTime = double.NegativeInfinity;
    private bool areVisible;
    private bool isSkipping;

    /// <summary>A key names the response that it chooses.</summary>
    public bool AreAccepted
    {
        get
        {
            // A press is reported before this frame's update.
            NotePress();
            return !isSkipping || visible.IsEnough || Host.Current.Input.Touches.Count == 0;
        }
    }

    /// <summary>To be called in every frame.</summary>
    /// <param name="areVisible">Whether the player can see responses.</param>
    public void Update(bool areVisible)
    {
        visible.Update(areVisible);
        this.areVisible = areVisible;
        NotePress();
    }

    private void NotePress()
    {
        if (Host.Current.Input.Touches is not [{ Phase: TouchPhase.Began }, ..])
            return;
        // Clicks that go on from a line are meant for it, also if the first one has chosen the response before.
        var now = Host.Current.Clock.ScreenTime;
        if (!areVisible || now - pressTime >= PressTimes.QuickPause)
            isSkipping = !areVisible;
        pressTime = now;
    }
}
