namespace MorvaneWorld.Server.Alchemy;

internal sealed class Workshop
{
    /// <summary>The player's stations by their slot.</summary>
    public SortedDictionary<int, Station> Stations { get; set; } = [];
}

internal sealed class Station
{
    public int Durability { get; set; }

    /// <summary>0 while the station is idle.</summary>
    public int Recipe { get; set; }

    /// <summary>Unix seconds; 0 if the brew was finished early.</summary>
    public int Finish { get; set; }

    public AlchemyBrewer ToWire(int slot, int maxDurability) => new(slot, maxDurability)
    {
        CurrentDurability = Durability,
        RecipeId = Recipe == 0 ? AlchemyBrewer.NoRecipe : Recipe,
        FinishTimeEpochSec = Finish,
    };
}
