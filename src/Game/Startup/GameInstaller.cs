using MorvaneWorld.Onboarding;

namespace MorvaneWorld.Startup;

/// <summary>Bindings of the game scene itself. The first installer of the game scope.</summary>
public sealed class GameInstaller : Installer
{
    public override void Install(Container container)
    {
        container.Bind<Game>().OnNewObject("Game");
        container.Bind<TouchController>().AndInterfaces();
        container.Bind<Tutorial>().AndInterfaces();
        container.Bind<IEnvironmentProvider, GameEnvironmentProvider>();
    }
}
