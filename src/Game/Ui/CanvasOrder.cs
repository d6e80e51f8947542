namespace MorvaneWorld.Ui;

/// <summary>Sorting orders of the canvases outside of panels and windows.</summary>
public static class CanvasOrder
{
    /// <summary>Tints and vignettes over the 3D picture.</summary>
    public const int ScreenEffects = 50;

    /// <summary>The HUD of the map, below everything that can be opened.</summary>
    public const int MapPanel = 100;
    public const int BottomMenu = 200;
    public const int Panels = 300;
    public const int SensesScreen = 400;

    public const int Dialogue = 780;
    public const int Comic = 790;

    /// <summary>The lowest layer of the fight HUD.</summary>
    public const int FightHud = 800;

    /// <summary>Surrender button and AR toggle, above the HUD of encounters. Hints of the AR scene use the orders next to it.</summary>
    public const int EnviroHud = 900;
    public const int ScreenCapture = 950;

    /// <summary>The dimmer behind windows. Windows follow in the order in which they were opened.</summary>
    public const int WindowsBackground = 1_000;
    public const int Windows = 1_001;

    /// <summary>Notification banners at the top of the screen.</summary>
    public const int Notifications = 2_000;

    /// <summary>Explanations of what is under the mouse.</summary>
    public const int Tooltips = 3_000;
    public const int LoadingScreen = 8_000;

    public const int PreGameSignIn = 8_500;

    public const int BatterySaver = 9_000;

    public const int Console = 10_000;

    /// <summary>Blocks all input.</summary>
    public const int Waiting = 32_767;

    /// <summary>The way out of a start that does not finish. Above the input block.</summary>
    public const int SlowModule = Waiting + 1;

    /// <summary>Connection errors and maintenance. Their buttons must work while input is blocked.</summary>
    public const int Blockers = SlowModule + 1;

    /// <summary>Questions and errors that do not require a running game. Above the input block, because they may explain it.</summary>
    public const int PreGamePopups = Blockers + 1;

    /// <summary>Simulated windows of other programs, above the whole game.</summary>
    public const int OtherPrograms = Blockers + 2;
}
