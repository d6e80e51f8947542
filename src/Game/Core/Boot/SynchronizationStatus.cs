namespace MorvaneWorld.Core;

/// <summary>What the start-up waits for after the last module: the player's state and their position on the map.</summary>
public sealed class SynchronizationStatus
{
    public bool PlayerSynced { get; set; }

    public bool MapSynced { get; set; }

    /// <summary>Whether the player has not finished the tutorial yet, according to the server.</summary>
    public bool ShouldEnableTutorial { get; set; }

    public bool IsSynchronized => PlayerSynced && MapSynced;

    public void ForceSynchronized()
    {
        PlayerSynced = MapSynced = true;
        ShouldEnableTutorial = true;
    }
}
