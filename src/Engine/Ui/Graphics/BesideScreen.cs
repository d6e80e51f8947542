namespace MorvaneWorld.Engine.Ui;

/// <summary>What a graphic paints in the window's area beside the screen.</summary>
public enum BesideScreen
{
    /// <summary>Nothing, except for a plain box that covers the screen, which covers the window.</summary>
    Nothing,

    /// <summary>
    /// It is stretched to the edges of the window if it is as wide as the screen and touches its upper or lower edge. For gradients.
    /// </summary>
    Stretched,

    /// <summary>It is not cut off at the edge of the screen.</summary>
    Continued,
}
