namespace MorvaneWorld.Backend;

/// <summary>Screens that explain connection problems to the player.</summary>
public interface IConnectionScreens
{
    /// <summary>Nobody answers; the player may try again.</summary>
    void ShowTimeout();

    void HideTimeout();

    void ShowMaintenance(int message, string endTime, string morvaneId);

    /// <summary>This version is too old; there is no way past.</summary>
    void ShowUpdateRequired();

    /// <summary>The server is older than this version, and there is no testing server to turn to.</summary>
    void ShowServerOutdated();

    /// <summary>The server does not know this account; the player may sign out.</summary>
    void ShowCorruptedAccount();
}
