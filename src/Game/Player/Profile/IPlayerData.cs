using MorvaneWorld.Protocol;

namespace MorvaneWorld.Player;

/// <summary>Who the player is and how far they have come.</summary>
public interface IPlayerData
{
    int LevelCap { get; }

    /// <summary>The pass whose steps are the levels.</summary>
    int MorvanePathPassId { get; }

    Gender Gender { get; }

    string PlayerName { get; }

    event Action<int>? PlayerLevelUp;

    int GetLevel();
}
