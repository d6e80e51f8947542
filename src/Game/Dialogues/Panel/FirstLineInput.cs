namespace MorvaneWorld.Dialogues;

/// <summary>Tells input for a dialogue's first line from input that was meant for the fight or the map before it.</summary>
internal sealed class FirstLineInput
{
    /// <summary>
    /// Time in seconds after which even a player who has clicked all the while has read the line. Somebody who still fights has not.
    /// </summary>
    private const float ReadingTime = 3;

    private static readonly PressTimes AfterClick = new(PressTimes.QuickPause, PressTimes.QuickPause, float.PositiveInfinity);

    /// <summary>The pauses between strong blows are shorter.</summary>
    private static readonly PressTimes AfterBlows = AfterClick with { Pause = 1 };

    private readonly DeliberateInput input = new() { Times = AfterBlows };

    private readonly VisibleTime readable = new() { Needed = ReadingTime };

    /// <summary>Whether the player has already done something about the line.</summary>
    private bool wasAccepted = true;

    public bool IsAccepted => wasAccepted || readable.IsEnough && !input.IsFighting || input.IsDeliberate;

    /// <summary>Whether the player has just clicked what is talked about, so that the next click is meant for the dialogue.</summary>
    public bool FollowsClick
    {
        set => input.Times = value ? AfterClick : AfterBlows;
    }

    /// <summary>Another dialogue begins.</summary>
    public void Reset()
    {
        wasAccepted = false;
        readable.Restart();
        input.Reset();
    }

    /// <summary>To be called in every frame, also before there is a line, to notice a series of presses that goes on.</summary>
    public void Update(bool isReadable)
    {
        readable.Update(isReadable);
        input.Update(isReadable);
        wasAccepted = IsAccepted;
    }
}
