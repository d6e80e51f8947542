namespace MorvaneWorld.Combat;

/// <summary>Events that change the sword's state: input, animation events and the adrenaline rush.</summary>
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
