namespace MorvaneWorld.Ui;

/// <summary>What covers what: the order of the canvases that belong to no panel or window.</summary>
public static class CanvasOrder
{
    /// <summary>Tints and shadows over the picture of the world.</summary>
    public const int ScreenEffects = 50;

    /// <summary>What stands on the map, below everything that can be opened.</summary>
    public const int MapPanel = 100;
    public const int BottomMenu = 200;
    public const int Panels = 300;
    public const int SensesScreen = 400;

    public const int Dialogue = 780;
    public const int Comic = 790;

    /// <summary>The lowest of the layers of the fight HUD.</summary>
    public const int FightHud = 800;

    /// <summary>Surrender and the AR toggle, above the HUD of any mechanic; the tips of the AR scene lie just below and above.</summary>
    public const int EnviroHud = 900;
    public const int ScreenCapture = 950;

    /// <summary>The sheet that darkens what lies behind windows; they follow it in the order in which they were opened.</summary>
    public const int WindowsBackground = 1_000;
    public const int Windows = 1_001;

    /// <summary>Banners at the top of the screen.</summary>
    public const int Notifications = 2_000;
    public const int LoadingScreen = 8_000;

    public const int PreGameSignIn = 8_500;

    public const int BatterySaver = 9_000;

    public const int Console = 10_000;

    /// <summary>Stops the player's hands, wherever they are.</summary>
    public const int Waiting = 32_767;

    /// <summary>The way out of a start that is stuck, perhaps behind the input block.</summary>
    public const int SlowModule = Waiting + 1;

    /// <summary>Nobody answers, or the world is closed. The way out must work while everything else waits.</summary>
    public const int Blockers = SlowModule + 1;

    /// <summary>Questions and errors that need no running game. They may explain why it waits, so they lie above the input block.</summary>
    public const int PreGamePopups = Blockers + 1;

    /// <summary>Stands for windows of other programs: the game beneath waits for them.</summary>
    public const int OtherPrograms = Blockers + 2;
}
