namespace MorvaneWorld.Desktop;

/// <summary>What the program shows in its window: the game or a page of the gallery.</summary>
internal interface IStart : IDisposable
{
    /// <summary>Whether everything that a screenshot should contain is visible.</summary>
    bool IsReady { get; }

    /// <summary>The program's exit code. Not 0 after a failure.</summary>
    int ExitCode { get; }

    /// <summary>Determines what the host boots.</summary>
    void Prepare();
}
