namespace MorvaneWorld.GlobalSignals;

/// <summary>Blocks all input until the same requester sends <see cref="UnblockInput"/>.</summary>
public sealed record BlockInput(object Value) : SimpleSignal<object>(Value)
{
    /// <summary>Shows the waiting screen immediately, because the next frame may take long. Otherwise it appears after a delay.</summary>
    public bool ShowsAtOnce { get; init; }
}

public sealed record UnblockInput(object Value) : SimpleSignal<object>(Value);

/// <summary>Shows the small waiting icon, without blocking input, until the same trigger hides it.</summary>
public sealed record ShowPendingIndicator(object Trigger);

public sealed record HidePendingIndicator(object Trigger);
