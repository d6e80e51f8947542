using MorvaneWorld.Data;

namespace MorvaneWorld.Combat;

/// <summary>A sign that the player can draw in a fight.</summary>
public class ScriptableSign;

/// <summary>A bomb on its way.</summary>
public class BombController(Bomb bomb)
{
    public Bomb Bomb { get; } = bomb;
}
