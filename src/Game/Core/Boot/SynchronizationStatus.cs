namespace MorvaneWorld.Core;

/// <summary>What the start-up still waits for after the last module: the player's state, and their place on the map.</summary>
public sealed class SynchronizationStatus
{
    public bool PlayerSynced { get; set; }

    public bool MapSynced { get; set; }

    /// <summary>The server says that the player has not finished the tutorial.</summary>
    public bool ShouldEnableTutorial { get; set; }

    public bool IsSynchronized => PlayerSynced && MapSynced;

    public void ForceSynchronized() => PlayerSynced = MapSynced = ShouldEnableTutorial = true;
}
