using MorvaneWorld.Geo;

namespace MorvaneWorld.Core;

/// <summary>State that survives restarts of the game within one run of the program.</summary>
public sealed class GameSession
{
    /// <summary>How often the game got as far as "playing".</summary>
    public int Sessions { get; set; }

    /// <summary>Which start of the program in this data folder this is, from 1; 0 until analytics has counted it.</summary>
    public int StartNumber { get; set; }

    /// <summary>Every later load of the game's scene is a warm start.</summary>
    public bool HasStartedLoading { get; set; }

    public bool LoadingSoundPlayed { get; set; }

    /// <summary>Where the player stood last. Another account does not take them elsewhere.</summary>
    public S2LatLng? LastPlace { get; set; }

    public static GameSession Of(Host host)
    {
        if (host.Lasting.TryGetValue(typeof(GameSession), out var known))
            return (GameSession)known;
        var session = new GameSession();
        host.Lasting.Add(typeof(GameSession), session);
        return session;
    }
}
