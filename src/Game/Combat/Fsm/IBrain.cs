namespace MorvaneWorld.Combat.Fsm;

/// <summary>Defines the states of a state machine. Created for one fight.</summary>
public interface IBrain
{
    /// <summary>The initial state. Patches may replace it.</summary>
    Node StartNode { get; }
}
