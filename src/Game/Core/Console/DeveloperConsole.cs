/*
 * Switches the console window by key on each tick and offers the basic commands help, clear and
 * pause. CommandRunner finds these commands by their attributes and calls them on this module.
 */
namespace MorvaneWorld.Core;

/// <summary>Opens the console with the back-quote key. Only for developers.</summary>
public sealed class DeveloperConsole(ConsoleWindow window) : IModule, ITickable
{
    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.Console;

    public bool Interruptable => true;

    public string InitializationText => "UI/MODULES/CONSOLE";

    public void InitializeModule() => Initialized = true;

    public void Tick()
    {
        var input = Host.Current.Input;
        // Tab closes the window only while it is shown.
        if (input.IsPressed(Key.BackQuote) && !window.IsShown)
            window.Show();
        else if (input.IsPressed(Key.Tab) && window.IsShown)
            window.Hide();
    }

    public void PrintOutput(string message) => window.PrintOutput(message);

    [Command("help", "Show all commands")]
    public string PrintHelp() => string.Join('\n', CommandRunner.Help);

    [Command("clear", "Clear console")]
    public void Clear() => window.Clear();

    [Command("pause", "Leave the game for a second, as minimising its window does")]
    public void Pause()
    {
        window.Hide();
        var host = Host.Current;
        host.Suspend();
        // The command returns at once. The delay ends on a pool thread, so Resume is queued for
        // the main thread.
        _ = Task.Delay(TimeSpan.FromSeconds(1)).ContinueWith(_ => host.MainThread.Enqueue(host.Resume), TaskScheduler.Default);
    }
}
