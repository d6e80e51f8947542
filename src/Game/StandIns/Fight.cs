using MorvaneWorld.Data;

namespace MorvaneWorld.Combat;

/// <summary>A sign that the player can draw in a fight.</summary>
public class ScriptableSign;

/// <summary>A way to use the sword that a skill has taught.</summary>
public class BrainPatch;

/// <summary>A bomb on its way.</summary>
public class BombController(Bomb bomb)
{
    public Bomb Bomb { get; } = bomb;
}

public sealed record BombUsed(BombController BombController);

/// <summary>The player has lost a fight.</summary>
public sealed record PlayerDefeated;
