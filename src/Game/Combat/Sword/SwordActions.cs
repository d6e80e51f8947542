namespace MorvaneWorld.Combat;

/// <summary>What the sword's states change on: input, the events of the rig's clips, and the adrenaline rush.</summary>
public enum SwordEvent
{
    InputHeldDown,
    InputReleased,
    Swiped,
    Hit,
    WindowOpened,
    WindowClosed,
    AnticipationEnded,
    FinisherEntered,
    FinisherTapped,
}

/// <summary>One event for each <see cref="SwordEvent"/>.</summary>
public sealed class SwordActions
{
    private readonly Action?[] handlers = new Action?[Enum.GetValues<SwordEvent>().Length];

    public void Subscribe(SwordEvent which, Action handler) => handlers[(int)which] += handler;

    public void Raise(SwordEvent which) => handlers[(int)which]?.Invoke();

    public void Cleanup() => Array.Clear(handlers);
}
