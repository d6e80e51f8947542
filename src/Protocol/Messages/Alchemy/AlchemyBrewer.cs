namespace MorvaneWorld.Protocol;

/// <summary>The state of a brewing station.</summary>
public sealed class AlchemyBrewer : WireRecord
{
    public const int NoRecipe = -1;

    public AlchemyBrewer()
    {
    }

    /// <summary>An unused station.</summary>
    public AlchemyBrewer(int slotId, int maxDurability)
    {
        SlotId = slotId;
        CurrentDurability = MaxDurability = maxDurability;
    }

    /// <summary>The slot of the station, which is also its catalogue id.</summary>
    public int SlotId { get; private set; }

    public int CurrentDurability { get; set; }
    public int MaxDurability { get; private set; }
    public int RecipeId { get; set; } = NoRecipe;

    /// <summary>Unix seconds; 0 if the station is idle or the brew was finished early.</summary>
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
