namespace MorvaneWorld.Server.Profile;

/// <summary>The player's progress on the level path, and the rewards received.</summary>
internal sealed class Progress
{
    /// <summary>Total experience.</summary>
    public int Experience { get; set; }

    public int Level { get; set; }

    /// <summary>Experience gained since the last level.</summary>
    public int LevelExperience { get; set; }

    /// <summary>Levels whose rewards have not been claimed yet.</summary>
    public SortedSet<int> Unclaimed { get; set; } = [];

    public SortedSet<int> Skills { get; set; } = [];

    /// <summary>Items granted while the player was offline, delivered at the next start.</summary>
    public List<ItemAmount> Pending { get; set; } = [];
}

internal sealed record ItemAmount(ItemTypeIds Type, int Id, int Amount);
