/*
 * Binds the command runner, the console window and its module, and the given command classes,
 * which CommandRunner must be able to resolve before it can run their methods.
 */
namespace MorvaneWorld.Core;

/// <summary>Bindings of the developer console. Not installed for players.</summary>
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
