namespace MorvaneWorld.Backend;

/// <summary>What the player sees when he cannot reach the game.</summary>
public interface IConnectionScreens
{
    /// <summary>Nobody answers; the player may try again.</summary>
    void ShowTimeout();

    void HideTimeout();

    void ShowMaintenance(int message, string endTime, string morvaneId);

    /// <summary>This version is too old; there is no way past.</summary>
    void ShowUpdateRequired();

    /// <summary>This account cannot be used; there is no way past.</summary>
    void ShowCorruptedAccount();
}
