using System.Collections;

namespace MorvaneWorld.Ui;

/// <summary>Scrolls the lists below it to the top, when its button is clicked or <see cref="OnPressed"/> is called.</summary>
public sealed class ScrollToTopHandler : Component
{
    public Button? Button { get; init; }

    public Action? OnPressed { get; set; }

    protected override void OnCreated() => Button?.Clicked.Add(() => OnPressed?.Invoke());
}

/// <summary>A list that is scrolled to the top when the handler above it is clicked.</summary>
public sealed class ScrollToTopListener : Component
{
    private bool isScrolling;

    public ScrollView? ScrollRect { get; set; }

    /// <summary>Scroll position from which no scrolling is necessary.</summary>
    public float ScrollThreshold { get; init; } = 0.975f;

    /// <summary>Duration in seconds for the whole list.</summary>
    public float FullScrollDuration { get; init; } = 0.3f;

    public float ScrollDurationOffset { get; init; } = 0.2f;

    /// <summary>Minimum duration relative to the maximum.</summary>
    public float MinScrollDurationMultiplier { get; init; } = 0.5f;

    public void ScrollToTop()
    {
        if (!isScrolling && IsActiveAndEnabled && ScrollRect is { IsActiveAndEnabled: true } view && view.VerticalPosition < ScrollThreshold)
            StartRoutine(Scroll(view));
    }

    protected override void OnCreated() => ScrollRect ??= GetComponent<ScrollView>();

    protected override void OnStarted()
    {
        if (Object.GetComponentInParents<ScrollToTopHandler>() is { } handler)
            handler.OnPressed += ScrollToTop;
    }

    protected override void OnDisabled() => isScrolling = false;

    private IEnumerator Scroll(ScrollView view)
    {
        isScrolling = true;
        var start = view.VerticalPosition;
        var duration = Math.Clamp((1f - start) * FullScrollDuration + ScrollDurationOffset,
            MinScrollDurationMultiplier * FullScrollDuration, FullScrollDuration);
        for (var elapsed = 0f; elapsed < duration; elapsed += Host.Current.Clock.UnscaledFrameTime)
        {
            view.VerticalPosition = float.Lerp(start, 1f, elapsed / duration);
            yield return null;
        }

        view.VerticalPosition = 1f;
        isScrolling = false;
    }
}
