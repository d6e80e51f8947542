namespace MorvaneWorld.Core;

/// <summary>Only for developers; players have no console.</summary>
public sealed class ConsoleInstaller(Template window, IReadOnlyList<Type> commands) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<CommandRunner>();
        container.Bind<ConsoleWindow>().FromCopyOf(window);
        container.BindModule<DeveloperConsole>().AndInterfaces();
        foreach (var type in commands)
            container.Bind(type);
        container.Bind<IDebugSettingsProvider, DebugSettingsModule>();
    }
}
