namespace MorvaneWorld.Ui;

/// <summary>Shows a panel or a window as a card in the middle of a wide window. Belongs on its canvas.</summary>
public abstract class WindowCard : WindowLayout
{
    /// <summary>The least space above and below.</summary>
    protected const float MinMargin = 100;

    /// <summary>How much of the game's window it fills now, from the middle.</summary>
    public abstract float Width { get; }

    /// <summary>The space above and below a card in the middle of a room.</summary>
    protected static float MarginAround(float height, float room) => MathF.Max(MinMargin, MathF.Round((room - height) / 2));
}
