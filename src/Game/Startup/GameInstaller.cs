using MorvaneWorld.Core;
using MorvaneWorld.Onboarding;

namespace MorvaneWorld.Startup;

/// <summary>What the game's scene itself brings. The first installer of its scope.</summary>
public sealed class GameInstaller : Installer
{
    public override void Install(Container container)
    {
        container.Bind<Game>().OnNewObject("Game");
        container.Bind<PointerController>().AndInterfaces();
        container.Bind<Tutorial>().AndInterfaces();
        container.Bind<IEnvironmentProvider, GameEnvironmentProvider>();
    }
}
