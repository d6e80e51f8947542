/*
 * Takes the disconnect timeout from the server's configuration rows and forwards the granularity
 * from the game settings on each read, so a later change there is visible here.
 */
using System.Globalization;
using Rows = MorvaneWorld.Protocol.StaticData.Container;

namespace MorvaneWorld.Data;

/// <summary>Connection settings from the server's data.</summary>
public sealed class ConnectionConfiguration(IGameConfigData gameConfigData) : IConnectionConfiguration
{
    private const string DisconnectTimeoutKey = "disconnectTimeoutMs";

    public int Granularity => gameConfigData.Granularity;

    /// <summary>
    /// Stays 0 until Load finds a matching row with a valid number.
    /// </summary>
    public int DisconnectTimeoutMs { get; private set; }

    /// <summary>If a setting occurs repeatedly, the last valid value is used.</summary>
    public void Load(IEnumerable<Rows.Configuration> rows)
    {
        foreach (var row in rows)
        {
            // The name only has to contain the key, in the same case, so a prefix or suffix is
            // accepted. A value that is not an integer leaves the earlier timeout in place.
            if (row.ParamName.Contains(DisconnectTimeoutKey, StringComparison.Ordinal)
                && int.TryParse(row.ParamValue, CultureInfo.InvariantCulture, out var milliseconds))
            {
                DisconnectTimeoutMs = milliseconds;
            }
        }
    }
}
