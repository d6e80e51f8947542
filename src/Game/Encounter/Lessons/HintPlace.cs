using MorvaneWorld.Ui;

namespace MorvaneWorld.Encounter;

/// <summary>Arranges a hint anew when the window or its subject changes. Belongs on a canvas that is laid out over the window.</summary>
public sealed class HintPlace : Component
{
    /// <summary>Whether there is room for the hint beside the monster, so that it does not have to cover it.</summary>
    public bool IsBeside => this.Rect.Size.X >= ScreenMetrics.WideWidth;

    /// <summary>Whether the hint is about the buttons of the HUD and not about the monster.</summary>
    public bool IsAboutButtons
    {
        get;
        set
        {
            field = value;
            Arrange(this);
        }
    }

    public required Action<HintPlace> Arrange { get; init; }

    protected override void OnStarted() => Arrange(this);

    protected override void OnRectChanged() => Arrange(this);
}
