namespace MorvaneWorld.Engine.Ui;

/// <summary>What the anchors of a canvas refer to. Both others are as high as the screen, and wider where the window is.</summary>
public enum CanvasArea
{
    /// <summary>The portrait screen in the middle of the window.</summary>
    Screen,

    /// <summary>The window, but not wider than 16:9, so that the corners of a HUD stay in view.</summary>
    Landscape,

    Window,
}
