namespace MorvaneWorld.Combat.Fsm;

/// <summary>The states of one machine. A brain is made for one fight and builds its states in its constructor.</summary>
public interface IBrain
{
    /// <summary>The state that is entered first. A patch may replace it.</summary>
    Node StartNode { get; }
}
