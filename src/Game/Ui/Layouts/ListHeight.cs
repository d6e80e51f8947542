namespace MorvaneWorld.Ui;

/// <summary>
/// Sets the height of a list in a window's panel. A wide window shows all of its content if there is room. Belongs on the window's canvas.
/// </summary>
public sealed class ListHeight : WindowLayout
{
    private float content;
    private Func<float> usual = () => 0;

    public required ScrollView List { get; init; }

    /// <summary>What the panel's other parts and the space around it need of the canvas.</summary>
    public required float Around { get; init; }

    /// <summary>A gradient at the list's lower edge. It is hidden where a wide window shows everything.</summary>
    public Graphic? Fade { get; init; }

    /// <param name="content">The height at which the list shows everything.</param>
    /// <param name="usual">The height in a narrow window, and the least in a wide one.</param>
    public void Set(float content, float usual) => Set(content, () => usual);

    /// <summary>The same if the usual height depends on the size of the window.</summary>
    public void Set(float content, Func<float> usual)
    {
        this.content = content;
        this.usual = usual;
        Arrange();
    }

    protected override void Arrange()
    {
        var isWide = ScreenMetrics.IsWide;
        var height = usual();
        if (isWide)
            height = MathF.Max(height, MathF.Min(content, this.Rect.Size.Y - Around));
        List.Rect.Height = height;
        Fade?.Alpha = isWide && height >= content ? 0 : 1;
    }
}
