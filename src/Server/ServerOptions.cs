using System.Net;
using Microsoft.Win32.SafeHandles;
using MorvaneWorld.Geo;
using MorvaneWorld.Server.Players;
using MorvaneWorld.Server.Tables;

namespace MorvaneWorld.Server;

public sealed record ServerOptions
{
    public const int DefaultGamePort = 4253;

    /// <summary>The folder of the player database.</summary>
    public required string PlayersFolder { get; init; }

    /// <summary>The catalogue, the server's own tables, news and policy pages.</summary>
    public string ContentFolder { get; init; } = GameData.DefaultFolder;

    /// <summary>
    /// The id that the only device that can enter has stored. The world may know it by another one (<see cref="GameServer.KnownDevice"/>). Null for
    /// all devices.
    /// </summary>
    public string? OnlyDevice { get; init; }

    /// <summary>By default only programs on this machine can connect.</summary>
    public IPAddress Interface { get; init; } = IPAddress.Loopback;

    /// <summary>0 for any free port, as for the other ports.</summary>
    public int GamePort { get; init; }

    public int HttpPort { get; init; }

    public int TimePort { get; init; }

    /// <summary>A connection without a complete request for this long is closed. Games send one every second.</summary>
    public TimeSpan SilenceLimit { get; init; } = TimeSpan.FromMinutes(2);

    /// <summary>An extract of real streets, or <see cref="MapChoice.None"/> for a generated town. Null for what the world had last.</summary>
    public string? MapFile { get; init; }

    /// <summary>An open map, used instead of the file.</summary>
    public IMapSource? Map { get; init; }

    /// <summary>Seed of the generated world. Null for that of the last start.</summary>
    public long? Seed { get; init; }

    /// <summary>Whether later starts have the same map and seed. If not, that is only so for a new world.</summary>
    public bool KeepsMap { get; init; } = true;

    /// <summary>Random numbers for loot and other rewards.</summary>
    public Random Random { get; init; } = Random.Shared;

    /// <summary>Allows developer requests, which create monsters, items and gold.</summary>
    public bool Developer { get; init; }

    /// <summary>Whether new players start after the prologue. Intended for tests; both programs set it to false by default.</summary>
    public bool SkipsPrologue { get; init; } = true;

    /// <summary>
    /// Whether simulated players invite new ones. They are company for somebody who plays alone; where players share a world, they would look like
    /// strangers who have joined it.
    /// </summary>
    public bool SimulatesInvitations { get; init; } = true;

    /// <summary>Maximum speed of asset pack downloads in bytes per second; 0 for unlimited.</summary>
    public int PackSpeed { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Replaces the folder where all servers of a user keep the tiles of their maps in tests.</summary>
    internal MapLibrary? Maps { get; init; }

    /// <summary>Replaces <see cref="StoreFiles.Flush(SafeFileHandle)"/> in tests with a slow or failing disk.</summary>
    internal Action<SafeFileHandle>? Flush { get; init; }

    /// <summary>Called from any thread. Never contains secrets of players.</summary>
    public Action<string> Log { get; init; } = _ => { };

    /// <summary>Called from any thread when the player database was recovered, or cannot be written.</summary>
    public Action<StorageEvent> OnStorageEvent { get; init; } = _ => { };
}
