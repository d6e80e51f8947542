using MorvaneWorld.Account;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Geo;

namespace MorvaneWorld.Content;

/// <summary>Addresses of the game's services.</summary>
/// <param name="Gatekeeper">Returns the address of the game server.</param>
/// <param name="Accounts">The account service.</param>
/// <param name="Store">The simulated store for real-money purchases.</param>
/// <param name="News">The news feed. A language code is appended.</param>
/// <param name="Pages">Web pages: terms, privacy and help.</param>
/// <param name="Time">"host:port" of a time server.</param>
public sealed record ServerAddresses(Uri Gatekeeper, Uri Accounts, Uri Store, Uri News, Uri Pages, string Time)
{
    /// <summary>Address of the asset packs. Null if all assets are part of the program.</summary>
    public Uri? Packs { get; init; }

    /// <summary>Port of the game server on the gatekeeper's host, until the gatekeeper has named another server.</summary>
    public int GamePort { get; init; } = ServerSettings.GAMESERVER_PORT;

    /// <summary>A game server chosen by the player. It replaces the one of the gatekeeper.</summary>
    public (string Host, int Port)? Game { get; init; }

    /// <summary>Tells which world a chosen server has.</summary>
    public Uri? World { get; init; }

    /// <summary>The world that the data folder belongs to, and that a chosen server must prove to have. Null if it did not tell.</summary>
    public string? WorldId { get; init; }

    /// <summary>The streets of that world which this game shows.</summary>
    public WorldStreets Streets { get; init; } = new();

    /// <summary>Replaces the chosen game server if that is older than this game. It must have a copy of the same world.</summary>
    public ServerAddresses? Testing { get; init; }
}

/// <summary>Options that the hosting program sets, as opposed to content.</summary>
public sealed record GameSetup(DataFolder DataFolder, ServerAddresses Servers)
{
    /// <summary>The folder of the settings, which are the same in all worlds. By default the data folder.</summary>
    public DataFolder SettingsFolder { get => field ?? DataFolder; init; }

    /// <summary>The only device that a server in the same process lets in. Null for the one in the data folder.</summary>
    public DeviceId? Device { get; init; }

    /// <summary>Shared with a server in the same process.</summary>
    public StorageEvents StorageEvents { get; init; } = new();

    /// <summary>Enables the console and debug panels.</summary>
    public bool Developer { get; init; }

    /// <summary>Skips the privacy policy at the first start.</summary>
    public bool AcceptsPolicy { get; init; }

    /// <summary>Whether the game reminds the player to watch their surroundings. Disabled for screenshots.</summary>
    public bool RemindsOfSafety { get; init; } = true;

    public StoryStart StoryStart { get; init; } = new();

    /// <summary>Whether new articles are shown at the start of the game.</summary>
    public bool OpensNews { get; init; } = true;

    /// <summary>Whether the network is metered, so that large downloads need confirmation.</summary>
    public bool IsMetered { get; init; }

    /// <summary>Whether the game runs as on a device with AR. Computers have none.</summary>
    public bool SimulatesAr { get; init; }

    /// <summary>The map data. The server must use the same.</summary>
    public IMapSource Streets { get; init; } = WorldMap.Open();

    /// <summary>The position at the start of the program. Null for the last one.</summary>
    public S2LatLng? Place { get; init; }

    /// <summary>Where new players begin. Null selects a place where it is evening.</summary>
    public S2LatLng? FirstPlace { get; init; }

    /// <summary>The file of a recorded walk to replay.</summary>
    public string? Track { get; init; }
}
