using MorvaneWorld.Backend;
using MorvaneWorld.Core;

namespace MorvaneWorld.Player;

/// <summary>
/// Stores the last level whose windows were all shown to this player. A request that is sent again at the next start can raise the level while nobody
/// waits for its response.
/// </summary>
public sealed class AnnouncedLevel(IPersistentDataController preferences, IPlayerIdentity player)
{
    private string Key => field ??= $"AnnouncedLevel_{player.GetHashedId()}";

    /// <summary>The given level if none has been stored yet.</summary>
    public int Or(int level) => preferences.GetKey<int>(Key, out var announced) ? announced : level;

    public void Set(int level)
    {
        if (preferences.GetKey<int>(Key, out var announced) && announced == level)
            return;
        preferences.SaveKey(Key, level);
        preferences.SaveData(force: true);
    }
}
