using MorvaneWorld.Core;
using MorvaneWorld.Geo;

namespace MorvaneWorld.Content;

/// <summary>Addresses of the game's services.</summary>
/// <param name="Gatekeeper">Tells each player which game server is theirs.</param>
/// <param name="Accounts">Hands out accounts.</param>
/// <param name="Store">Sells things for real money; here nobody pays.</param>
/// <param name="News">Followed by the code of a language.</param>
/// <param name="Pages">Terms, privacy, help.</param>
/// <param name="Time">"host:port" of a time server.</param>
public sealed record ServerAddresses(Uri Gatekeeper, Uri Accounts, Uri Store, Uri News, Uri Pages, string Time)
{
    /// <summary>Where asset packs are delivered. Without it, everything has come with the program.</summary>
    public Uri? Packs { get; init; }

    /// <summary>A game server that the player has named: the gatekeeper cannot redirect them to another.</summary>
    public (string Host, int Port)? Game { get; init; }
}

/// <summary>Options that the hosting program sets, as opposed to content.</summary>
public sealed record GameSetup(DataFolder DataFolder, ServerAddresses Servers)
{
    /// <summary>A server in the same process reports here too.</summary>
    public StorageEvents StorageEvents { get; init; } = new();

    /// <summary>With console and debug panels.</summary>
    public bool Developer { get; init; }

    /// <summary>The question of a first start is answered already.</summary>
    public bool AcceptsPolicy { get; init; }

    /// <summary>Tells the player to look up from the game now and then; nobody needs it for a picture.</summary>
    public bool RemindsOfSafety { get; init; } = true;

    /// <summary>A start that brings a new article opens the news over the map.</summary>
    public bool OpensNews { get; init; } = true;

    /// <summary>The network costs by the byte: large downloads ask first.</summary>
    public bool IsMetered { get; init; }

    /// <summary>The streets of the world; its server must know the same.</summary>
    public IMapSource Streets { get; init; } = WorldMap.Open();

    /// <summary>Where the first game begins. Otherwise the world finds a place by itself.</summary>
    public S2LatLng? Place { get; init; }

    /// <summary>The file of a recorded walk, to be walked again.</summary>
    public string? Track { get; init; }
}
