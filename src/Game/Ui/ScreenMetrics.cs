namespace MorvaneWorld.Ui;

/// <summary>Compares the current screen with the reference resolution of all layouts.</summary>
public static class ScreenMetrics
{
    public const int WIDTH = Screen.DefaultWidth;
    public const int HEIGHT = Screen.DefaultHeight;
    public const float HIGH_RES_BREAKPOINT = 1.9f;

    /// <summary>
    /// Width in units from which a canvas over the window has room for something beside the middle column. That is a window of about 4:3.
    /// </summary>
    public const float WideWidth = 2600;

    /// <summary>The same for everything along one edge of the window, as in a window of 3:2.</summary>
    public const float LandscapeWidth = 3000;

    /// <summary>Units per pixel, by width and by height.</summary>
    public static float WidthRatio => WIDTH / (float)Current.Width;

    public static float HeightRatio => HEIGHT / (float)Current.Height;

    public static float AspectRatio => Current.Height / (float)Current.Width;

    /// <summary>Whether the screen is short and wide, for which some layouts have a variant.</summary>
    public static bool IsLowRes => AspectRatio < HIGH_RES_BREAKPOINT;

    /// <summary>Whether a canvas over the window has the <see cref="WideWidth"/>.</summary>
    public static bool IsWide => WIDTH * Current.Widening >= WideWidth;

    /// <summary>Whether a canvas over the window has the <see cref="LandscapeWidth"/>.</summary>
    public static bool IsLandscape => WIDTH * Current.Widening >= LandscapeWidth;

    /// <summary>Height of the reserved area at the top of the screen, in units.</summary>
    public static float TopSafeOffset => Current.Notch * HeightRatio;

    /// <summary>Height of the reserved area at the bottom of the screen, in units.</summary>
    public static float BottomSafeOffset => Current.GestureBar * HeightRatio;

    private static Screen Current => Host.Current.Screen;
}
