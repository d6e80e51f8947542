using System.Net;
using MorvaneWorld.Geo;
using MorvaneWorld.Protocol;
using MorvaneWorld.Server.Tables;

namespace MorvaneWorld.Server;

public sealed record ServerOptions
{
    /// <summary>The default port.</summary>
    public const int DefaultGamePort = 4253;

    /// <summary>The folder of the player database.</summary>
    public required string PlayersFolder { get; init; }

    /// <summary>The catalogue, the server's own tables, news and policy pages.</summary>
    public string ContentFolder { get; init; } = GameData.DefaultFolder;

    /// <summary>Listens on the loopback interface by default, because the protocol is not encrypted.</summary>
    public IPAddress Interface { get; init; } = IPAddress.Loopback;

    /// <summary>0 for any free port, as for the other ports.</summary>
    public int GamePort { get; init; }

    public int HttpPort { get; init; }

    public int TimePort { get; init; }

    /// <summary>An extract of real streets, on which the world's things stand. Without one there is a generated town.</summary>
    public string? MapFile { get; init; }

    /// <summary>An already open map, used instead of the file.</summary>
    public IMapSource? Map { get; init; }

    /// <summary>Seed of the generated world.</summary>
    public long Seed { get; init; }

    /// <summary>Decides loot and luck.</summary>
    public Random Random { get; init; } = Random.Shared;

    /// <summary>Allows what only developers may do: monsters and gold out of thin air.</summary>
    public bool Developer { get; init; }

    /// <summary>New players start behind the prologue. That suits tests; both programs turn it off unless they are told otherwise.</summary>
    public bool SkipsPrologue { get; init; } = true;

    /// <summary>Bytes a second at which an asset pack is delivered; 0 is as fast as can be.</summary>
    public int PackSpeed { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Called from any thread. No line ever holds a player's secret.</summary>
    public Action<string> Log { get; init; } = _ => { };

    /// <summary>Called from any thread when the player database was recovered, or cannot be written.</summary>
    public Action<StorageEvent> OnStorageEvent { get; init; } = _ => { };
}
