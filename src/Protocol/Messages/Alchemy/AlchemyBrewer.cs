namespace MorvaneWorld.Protocol;

/// <summary>A brewing station as the server knows it.</summary>
public sealed class AlchemyBrewer : WireRecord
{
    public const int NoRecipe = -1;

    public AlchemyBrewer()
    {
    }

    /// <summary>A station that was never used.</summary>
    public AlchemyBrewer(int slotId, int maxDurability)
    {
        SlotId = slotId;
        CurrentDurability = MaxDurability = maxDurability;
    }

    /// <summary>The station's slot, and its id in the catalogue.</summary>
    public int SlotId { get; private set; }

    public int CurrentDurability { get; set; }
    public int MaxDurability { get; private set; }
    public int RecipeId { get; set; } = NoRecipe;

    /// <summary>Unix seconds; 0 while nothing brews, or when it was finished early.</summary>
    public int FinishTimeEpochSec { get; set; }

    public void UpdateCurrentDurability(int durability) => CurrentDurability = Math.Max(0, durability);

    public void ResetFinishTimeEpochSec() => FinishTimeEpochSec = 0;

    public void ResetRecipeId() => RecipeId = NoRecipe;

    public override void Describe(Wire wire)
    {
        SlotId = wire.Int(SlotId);
        CurrentDurability = wire.Int(CurrentDurability);
        MaxDurability = wire.Int(MaxDurability);
        RecipeId = wire.Int(RecipeId);
        FinishTimeEpochSec = wire.Int(FinishTimeEpochSec);
    }
}
