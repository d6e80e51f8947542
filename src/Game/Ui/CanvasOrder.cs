namespace MorvaneWorld.Ui;

/// <summary>What covers what: the order of the canvases that belong to no panel or window.</summary>
public static class CanvasOrder
{
    public const int LoadingScreen = 8_000;

    /// <summary>Questions that come before the game can begin.</summary>
    public const int PreGamePopups = 8_500;

    /// <summary>Nobody answers, or the world is closed.</summary>
    public const int Blockers = 8_600;

    public const int BatterySaver = 9_000;

    public const int Console = 10_000;

    /// <summary>Stops the player's hands, wherever they are.</summary>
    public const int Waiting = 32_767;

    /// <summary>Stands for windows of other programs: the game beneath waits for them.</summary>
    public const int OtherPrograms = Waiting + 1;
}
