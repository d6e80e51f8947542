namespace MorvaneWorld.Ui;

/// <summary>Changes a property with the movement of a pager. The change is complete at a target offset.</summary>
public abstract class SlidesPanelTransitionable : Component
{
    public required SlidesPanel SlidesPanel { get; init; }

    /// <summary>The pager's offset at which the change is complete.</summary>
    public required float TargetValue { get; init; }

    protected float Part => TargetValue == 0f ? 1f : SlidesPanel.Delta / TargetValue;

    protected abstract void DoTransition();

    protected override void OnUpdate()
    {
        if (SlidesPanel.IsEnabled)
            DoTransition();
    }
}

public abstract class SlidesPanelGradient : SlidesPanelTransitionable
{
    public required Gradient ColorOverTime { get; init; }
}

public sealed class SlidesPanelCanvasGroupAlpha : SlidesPanelGradient
{
    public required CanvasGroup CanvasGroup { get; init; }

    protected override void DoTransition() => CanvasGroup.Alpha = ColorOverTime.Evaluate(Math.Clamp(Part, 0f, 1f)).A;
}

/// <summary>Changes the colour of an image or a text.</summary>
public sealed class SlidesPanelColor : SlidesPanelGradient
{
    public required Graphic Graphic { get; init; }

    protected override void DoTransition() => Graphic.Color = ColorOverTime.Evaluate(Math.Clamp(Part, 0f, 1f));
}

public sealed class SlidesPanelTransform : SlidesPanelTransitionable
{
    public required RectTransform RectTransform { get; init; }

    public Vector2 StartPosition { get; init; }

    public Vector2 TargetPosition { get; init; }

    protected override void DoTransition() =>
        RectTransform.AnchoredPosition = Vector2.Lerp(StartPosition, TargetPosition, Math.Clamp(Part, 0f, 1f));
}

/// <summary>Reports in every frame whether the pager is near the target offset.</summary>
public sealed class SlidesPanelEventHandler : SlidesPanelTransitionable
{
    public float Margin { get; init; }

    public Action? EnableEvent { get; set; }

    public Action? DisableEvent { get; set; }

    protected override void DoTransition() =>
        (Math.Abs(TargetValue - SlidesPanel.Delta) <= Margin ? EnableEvent : DisableEvent)?.Invoke();
}
