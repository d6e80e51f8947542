using MorvaneWorld.Data;
using MorvaneWorld.Engine;
using MorvaneWorld.Player;

namespace MorvaneWorld.Core;

/// <summary>Only for developers; players have no console.</summary>
public sealed class ConsoleInstaller(Template window) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<CommandRunner>();
        container.Bind<ConsoleWindow>().FromCopyOf(window);
        container.Bind<DeveloperConsole>().AndInterfaces().As<IModule>(IModule.InitializeOnStart);
        container.Bind<StoryCommands>();
        container.Bind<ScreenCommands>();
        container.Bind<CatalogueCommands>();
        container.Bind<PlayerCommands>();
        container.Bind<IDebugSettingsProvider, DebugSettingsModule>();
    }
}
