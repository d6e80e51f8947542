using MorvaneWorld.Engine;

namespace MorvaneWorld.Core;

/// <summary>Outlives restarts: how often the game has started since the program did.</summary>
public sealed class GameSession
{
    public int Sessions { get; set; }

    public static GameSession Of(Host host)
    {
        if (host.Lasting.TryGetValue(typeof(GameSession), out var known))
            return (GameSession)known;
        var session = new GameSession();
        host.Lasting.Add(typeof(GameSession), session);
        return session;
    }
}
