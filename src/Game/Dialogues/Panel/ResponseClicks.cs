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
    private float sincePress = float.PositiveInfinity;
    private bool isSkipping;

    /// <summary>A key names the response that it chooses.</summary>
    public bool AreAccepted => !isSkipping || visible.IsEnough || Host.Current.Input.Touches.Count == 0;

    /// <summary>To be called in every frame.</summary>
    /// <param name="areVisible">Whether the player can see responses.</param>
    public void Update(bool areVisible)
    {
        visible.Update(areVisible);
        sincePress += Host.Current.Clock.UnscaledFrameTime;
        if (Host.Current.Input.Touches is not [{ Phase: TouchPhase.Began }, ..])
            return;
        // Clicks that go on from a line are meant for it, also if the first one has chosen the response before.
        if (!areVisible || sincePress >= DeliberateInput.QuickPause)
            isSkipping = !areVisible;
        sincePress = 0;
    }
}
