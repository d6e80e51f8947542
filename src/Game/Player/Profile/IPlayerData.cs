namespace MorvaneWorld.Player;

/// <summary>The player's profile and progress.</summary>
public interface IPlayerData
{
    int LevelCap { get; }

    /// <summary>Id of the pass that defines the levels.</summary>
    int MorvanePathPassId { get; }

    Gender Gender { get; }

    string PlayerName { get; }

    event Action<int>? PlayerLevelUp;

    int GetLevel();
}
