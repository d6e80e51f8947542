using System.Runtime.InteropServices;

namespace MorvaneWorld.Protocol;

/// <summary>
/// Calls an action, on another thread, when the system asks the program to end: by Ctrl+C, a termination signal, or because its
/// terminal was closed. The program can then save. Dispose this after everything has been saved.
/// </summary>
public sealed class EndSignals : IDisposable
{
    private readonly ManualResetEventSlim isSaved = new();
    private readonly PosixSignalRegistration[] registrations;

    public EndSignals(Action onEnd)
    {
        registrations = [.. new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP }
            .Select(signal => PosixSignalRegistration.Create(signal, End))];

        void End(PosixSignalContext context)
        {
            context.Cancel = true;
            onEnd();
            // Except after Ctrl+C, Windows ends the program as soon as this returns, and after five seconds anyway.
            if (OperatingSystem.IsWindows() && context.Signal != PosixSignal.SIGINT)
                isSaved.Wait();
        }
    }

    public void Dispose()
    {
        isSaved.Set();
        foreach (var registration in registrations)
            registration.Dispose();
    }
}
