/*
 * Supplies fixed configuration values: when the terms of service last changed, and that Google
 * Maps is not used.
 */
namespace MorvaneWorld.Data;

public interface IGameConfigData
{
    /// <summary>Unix seconds.</summary>
    long TermsOfServiceLastUpdate { get; }

    bool UseGoogleMaps { get; }
}

public sealed class GameConfigData : IGameConfigData
{
    public long TermsOfServiceLastUpdate => 1626825600;

    public bool UseGoogleMaps => false;
}
