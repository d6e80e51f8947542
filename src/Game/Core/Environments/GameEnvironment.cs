namespace MorvaneWorld.Core;

/// <summary>The server environment that the game connects to.</summary>
public enum GameEnvironment
{
    Unspecified = 0,
    Development = 1,
    Testing = 2,
    Production = 3,
}

/// <summary>The client is about to connect to a server of this environment. Fired from any thread.</summary>
public readonly record struct EnvironmentSwitchedSignal(GameEnvironment CurrentEnvironment);

public interface IEnvironmentProvider
{
    GameEnvironment CurrentEnvironment { get; }

    /// <summary>Determines the environment from the address of the game server. Called on the connection's thread.</summary>
    void SetEnvironment(string? url);
}
