namespace MorvaneWorld.Ui;

/// <summary>The edge of the screen that an element is attached to.</summary>
public enum ObjectAnchor
{
    Top = 0,
    Bot = 1,
}

/// <summary>
/// Sets the vertical position of an element, with a separate value for short screens, outside the reserved areas of the screen.
/// </summary>
public sealed class ButtonPositionHelper : Component
{
    public required float NormalPosition { get; init; }

    public required float LowerPosition { get; init; }

    public ObjectAnchor ObjectAnchor { get; init; } = ObjectAnchor.Bot;

    public bool AddSafeAreaOffset { get; init; }

    public bool PositionOnStartup { get; init; } = true;

    private void Construct(SignalBus signalBus) => Own(signalBus.Subscribe<OnGameStarted>(AdjustAtStart));

    public void AdjustPosition()
    {
        var offset = !AddSafeAreaOffset ? 0f : ObjectAnchor == ObjectAnchor.Bot ? ScreenMetrics.BottomSafeOffset : -ScreenMetrics.TopSafeOffset;
        var rect = this.Rect;
        rect.AnchoredPosition = rect.AnchoredPosition with { Y = offset + (ScreenMetrics.IsLowRes ? LowerPosition : NormalPosition) };
    }

    protected override void OnStarted() => AdjustAtStart();

    private void AdjustAtStart()
    {
        if (PositionOnStartup)
            AdjustPosition();
    }
}

/// <summary>Keeps an element at the edge of the screen although its parent leaves out the reserved areas.</summary>
public sealed class ConstantPositionHelper : Component
{
    private IDisposable? subscription;

    public required ObjectAnchor ObjectAnchor { get; init; }

    public bool PositionOnStartup { get; init; } = true;

    private void Construct(SignalBus signalBus) => Own(subscription = signalBus.Subscribe<OnGameStarted>(OnGameStarted));

    /// <summary>Note that each call moves the element again.</summary>
    public void AdjustPosition()
    {
        var way = ObjectAnchor == ObjectAnchor.Bot ? -ScreenMetrics.BottomSafeOffset : ScreenMetrics.TopSafeOffset;
        this.Rect.AnchoredPosition += new System.Numerics.Vector2(0, way);
    }

    private void OnGameStarted()
    {
        subscription?.Dispose();
        if (PositionOnStartup)
            AdjustPosition();
    }
}
