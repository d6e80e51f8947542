namespace MorvaneWorld.Ui;

/// <summary>Compares the current screen with the reference resolution of all layouts.</summary>
public static class ScreenMetrics
{
    public const int WIDTH = Screen.DefaultWidth;
    public const int HEIGHT = Screen.DefaultHeight;
    public const float HIGH_RES_BREAKPOINT = 1.9f;

    /// <summary>Width in units from which a canvas over the window <see cref="IsWide"/>.</summary>
    public const float WideWidth = Screen.WideWidth;

    /// <summary>Width in units from which it <see cref="FitsOneRow"/>. A low window has it from 3:2.</summary>
    private const float OneRowWidth = 3000;

    /// <summary>Units per pixel, by width and by height.</summary>
    public static float WidthRatio => WIDTH / (float)Current.Width;

    public static float HeightRatio => HEIGHT / (float)Current.Height;

    public static float AspectRatio => Current.Height / (float)Current.Width;

    /// <summary>Whether the screen is short and wide, for which some layouts have a variant.</summary>
    public static bool IsLowRes => AspectRatio < HIGH_RES_BREAKPOINT;

    /// <summary>Whether the window has room for something beside the column in its middle.</summary>
    public static bool IsWide => Current.IsWide;

    /// <summary>Whether everything that stands along one edge of the window fits into one row there. Only a wide window can have that room.</summary>
    public static bool FitsOneRow => WIDTH * Current.Widening >= OneRowWidth;

    /// <summary>Height of the reserved area at the top of the screen, in units.</summary>
    public static float TopSafeOffset => Current.Notch * HeightRatio;

    /// <summary>Height of the reserved area at the bottom of the screen, in units.</summary>
    public static float BottomSafeOffset => Current.GestureBar * HeightRatio;

    private static Screen Current => Host.Current.Screen;
}
