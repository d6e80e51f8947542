using System.Globalization;

namespace MorvaneWorld.Player;

/// <summary>
/// Stores the last level whose windows were all shown to this player. A request that is sent again at the next start can raise the level while nobody
/// waits for its response.
/// </summary>
public sealed class AnnouncedLevel
{
    private readonly IPersistentDataController preferences;

    /// <summary>The public id, which stays the same when the player signs in, unlike their secrets.</summary>
    private volatile string player = "";

    public AnnouncedLevel(IPersistentDataController preferences, SignalBus signalBus)
    {
        this.preferences = preferences;
        signalBus.Subscribe<ConnectionInfoChanged>(connection => player = connection.MorvaneId);
    }

    /// <summary>The given level if none has been stored yet.</summary>
    public int Or(int level) => Read() ?? level;

    public void Set(int level)
    {
        if (Read() == level)
            return;
        preferences.SaveKey(SettingsProperty.ANNOUNCED_LEVEL, string.Create(CultureInfo.InvariantCulture, $"{player}:{level}"));
        preferences.SaveData(force: true);
    }

    /// <summary>Null if it belongs to another player.</summary>
    private int? Read() => preferences.GetString(SettingsProperty.ANNOUNCED_LEVEL).Split(':') is [var owner, var announced] && owner == player
        && int.TryParse(announced, CultureInfo.InvariantCulture, out var level) ? level : null;
}
