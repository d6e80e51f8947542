namespace MorvaneWorld.Ui;

/// <summary>How the screen compares to the one that every layout is made for.</summary>
public static class ScreenMetrics
{
    public const int WIDTH = Screen.DefaultWidth;
    public const int HEIGHT = Screen.DefaultHeight;
    public const float HIGH_RES_BREAKPOINT = 1.9f;

    /// <summary>Units for a pixel, by width and by height.</summary>
    public static float WidthRatio => WIDTH / (float)Current.Width;

    public static float HeightRatio => HEIGHT / (float)Current.Height;

    public static float AspectRatio => Current.Height / (float)Current.Width;

    /// <summary>A short, wide screen, for which some layouts have a form of their own.</summary>
    public static bool IsLowRes => AspectRatio < HIGH_RES_BREAKPOINT;

    /// <summary>Height of the strip at the upper edge that a camera or clock covers, in units.</summary>
    public static float TopSafeOffset => Current.Notch * HeightRatio;

    /// <summary>Height of the strip at the lower edge that belongs to the system, in units.</summary>
    public static float BottomSafeOffset => Current.GestureBar * HeightRatio;

    private static Screen Current => Host.Current.Screen;
}
