using MorvaneWorld.Geo;

namespace MorvaneWorld.Core;

/// <summary>State that survives restarts of the game within one run of the program.</summary>
public sealed class GameSession
{
    /// <summary>Number of times that the game reached the map since the program was started.</summary>
    public int Sessions { get; set; }

    /// <summary>Number of this start of the program in this data folder, from 1; 0 until analytics has counted it.</summary>
    public int StartNumber { get; set; }

    /// <summary>After the first load, each further load of the game scene counts as a warm start.</summary>
    public bool HasStartedLoading { get; set; }

    public bool LoadingSoundPlayed { get; set; }

    /// <summary>Types of monsters that have been in range since the program was started.</summary>
    public HashSet<string> SeenMonsters { get; } = [];

    /// <summary>The player's last position. It is kept when the account changes.</summary>
    public S2LatLng? LastPlace { get; set; }

    public static GameSession Of(Host host)
    {
        if (host.KeptOnRestart.TryGetValue(typeof(GameSession), out var known))
            return (GameSession)known;
        var session = new GameSession();
        host.KeptOnRestart.Add(typeof(GameSession), session);
        return session;
    }
}
