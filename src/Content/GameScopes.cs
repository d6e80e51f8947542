using MorvaneWorld.Startup;

namespace MorvaneWorld.Content;

/// <summary>Builds the project scope and the game scope from the installers of all features.</summary>
public static class GameScopes
{
    public static GameBoot Boot(Host host, GameSetup setup) => new(
        host,
        () => Feature.All.SelectMany(feature => feature.Project(setup)),
        () => Feature.All.SelectMany(feature => feature.Game(setup)));
}
