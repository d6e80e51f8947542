/*
 * Shows the console window in the gallery, filled with sample output. Build stores the window that
 * Opened prints to, so it has to run first.
 */
using MorvaneWorld.Content.Gallery;

namespace MorvaneWorld.Content.Core;

public sealed class ConsolePage : InterfacePage
{
    private ConsoleWindow window = null!;

    public override string Name => "console";

    public override string About => "The developers' console with all its commands";

    protected override Part Build()
    {
        window = ConsoleFeature.Window().Require<ConsoleWindow>();
        return window;
    }

    protected override void Install(Container services) => services.Bind<CommandRunner>();

    protected override void Opened()
    {
        window.Show();
        window.PrintOutput("> help");
        window.PrintOutput(string.Join('\n', CommandRunner.Help));
        // The failed command is only printed, not run, to show how an error looks.
        window.PrintOutput("> SetFact(5)\n<color=red>Invalid number of parameters!</color> Parameter count mismatch.");
    }
}
