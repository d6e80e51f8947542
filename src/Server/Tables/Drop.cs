namespace MorvaneWorld.Server.Tables;

/// <summary>A possible drop of a fight, a herb or a pack.</summary>
/// <param name="Chance">In percent.</param>
public record Drop(ItemTypeIds ItemTypeId, int ItemId, int Min, int Max, int Chance)
{
    /// <summary>Draws the amount.</summary>
    public int Roll(Random chance) => chance.Next(100) < Chance ? chance.Next(Min, Max + 1) : 0;
}

/// <summary>A fixed number of one item.</summary>
public record Reward(ItemTypeIds ItemTypeId, int ItemId, int Amount);
