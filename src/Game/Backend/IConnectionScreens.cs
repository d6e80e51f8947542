namespace MorvaneWorld.Backend;

/// <summary>Screens that explain connection problems to the player.</summary>
public interface IConnectionScreens
{
    /// <summary>The server does not respond. The player can retry.</summary>
    void ShowTimeout();

    void HideTimeout();

    void ShowMaintenance(int message, string endTime, string morvaneId);

    /// <summary>This version is too old. The player has to update.</summary>
    void ShowUpdateRequired();

    /// <summary>The server is older than this version, and there is no testing server.</summary>
    void ShowServerOutdated();

    /// <summary>The server has opened another world. The game has to start again.</summary>
    void ShowOtherWorld();

    /// <summary>The server does not know this account. The player can sign out.</summary>
    void ShowCorruptedAccount();
}
