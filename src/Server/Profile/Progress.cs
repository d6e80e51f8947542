using MorvaneWorld.Protocol;

namespace MorvaneWorld.Server.Profile;

/// <summary>The player's progress on the level path, and the rewards received.</summary>
internal sealed class Progress
{
    /// <summary>All experience ever gained.</summary>
    public int Experience { get; set; }

    public int Level { get; set; }

    /// <summary>Experience gathered inside the level.</summary>
    public int LevelExperience { get; set; }

    /// <summary>Levels whose rewards wait to be claimed.</summary>
    public SortedSet<int> Unclaimed { get; set; } = [];

    public SortedSet<int> Skills { get; set; } = [];

    /// <summary>Things granted while the player was away, handed out at the next start.</summary>
    public List<ItemAmount> Pending { get; set; } = [];
}

/// <summary>An amount of one item.</summary>
internal sealed record ItemAmount(ItemTypeIds Type, int Id, int Amount);
