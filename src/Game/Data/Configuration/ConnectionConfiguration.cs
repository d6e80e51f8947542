using System.Globalization;
using MorvaneWorld.Backend;
using Rows = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Data;

/// <summary>What the server's data say about the connection to it.</summary>
public sealed class ConnectionConfiguration(IGameConfigData gameConfigData) : IConnectionConfiguration
{
    private const string DisconnectTimeoutKey = "disconnectTimeoutMs";

    public int Granularity => gameConfigData.Granularity;

    public int DisconnectTimeoutMs { get; private set; }

    /// <summary>The last value that can be read counts.</summary>
    public void Load(IEnumerable<Rows.Configuration> rows)
    {
        foreach (var row in rows)
        {
            if (row.ParamName.Contains(DisconnectTimeoutKey, StringComparison.Ordinal)
                && int.TryParse(row.ParamValue, CultureInfo.InvariantCulture, out var milliseconds))
            {
                DisconnectTimeoutMs = milliseconds;
            }
        }
    }
}
