using MorvaneWorld.Startup;

namespace MorvaneWorld.Content;

/// <summary>Builds the project scope and the game scope from the installers of all features.</summary>
public static class GameScopes
{
    public static GameBoot Boot(Host host, GameSetup setup) => Boot(host, () => setup);

    /// <param name="choose">Called at the start and at each restart of the game.</param>
    public static GameBoot Boot(Host host, Func<GameSetup> choose)
    {
        GameSetup? setup = null;
        return new(host, Project, () => Feature.All.SelectMany(feature => feature.Game(setup!)));

        IEnumerable<Installer> Project()
        {
            setup = choose();
            return Feature.All.SelectMany(feature => feature.Project(setup));
        }
    }
}
