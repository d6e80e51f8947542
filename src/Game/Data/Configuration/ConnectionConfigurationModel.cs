namespace MorvaneWorld.Data;

/// <summary>What the server says about the connection to it.</summary>
public sealed record ConnectionConfigurationModel(ConnectionConfigurationModel.ConnectionConfigurationType Type, int Value)
{
    public enum ConnectionConfigurationType
    {
        /// <summary>Silence of so many milliseconds means that the connection is lost.</summary>
        DisconnectTimeoutMs = 0,
    }
}
