namespace MorvaneWorld.World;

/// <param name="DisableBrain">Whether the camera stops meanwhile.</param>
public sealed record FadingToBlackStarted(bool DisableBrain);

public sealed record FadedToBlack;

public sealed record FadedBack;

public static class FadeDefaultSettings
{
    public const float DEFAULT_FADE_DURATION = 0.7f;
    public const string DEFAULT_FADE_COLOR = "#000000";
    public const int SORTING_ORDER = 32_766;
}

public interface IFadeController
{
    void FadeBack(Action? onCompleted, float duration);
}

/// <summary>
/// Covers the screen with a colour while the scene changes. The callback of each request is called, even if another fade replaces it.
/// </summary>
public sealed class FadeController : Component, IFadeController
{
    [Inject] private SignalBus signalBus = null!;
    private Func<bool>? isAwaited;
    private double awaitedUntil;
    private Tween? currentFade;
    private Action? currentCallback;

    public required UiCanvas Canvas { get; init; }

    public required Box Background { get; init; }

    public bool IsBusy => currentFade is { IsDone: false };

    /// <summary>True when the screen is fully covered, until it fades back.</summary>
    public bool IsCovering => Canvas.Enabled && Background.Alpha >= 1 && !IsBusy;

    protected override void OnCreated() => Canvas.Enabled = false;

    public void FadeToBlack(
        Action? onCompleted,
        bool disableBrain = true,
        float duration = FadeDefaultSettings.DEFAULT_FADE_DURATION,
        string colorHash = FadeDefaultSettings.DEFAULT_FADE_COLOR,
        int sortingOrder = FadeDefaultSettings.SORTING_ORDER)
    {
        if (IsCovering)
        {
            isAwaited = null;
            signalBus.SafeFire(new FadedToBlack());
            onCompleted?.Invoke();
            return;
        }

        EndCurrent();
        signalBus.SafeFire(new FadingToBlackStarted(disableBrain));

        // Starts at the value of a replaced fade, so that the scene does not flash up in between.
        var alpha = Canvas.Enabled ? Background.Alpha : 0;
        Canvas.Enabled = true;
        Canvas.Order = sortingOrder;
        // Below all UI the fade is part of the scene, and must not block clicks.
        Background.TakesPointer = sortingOrder >= 0;
        Background.Style = BoxStyle.Empty.Filled(Color.TryFromHex(colorHash, out var color) ? color with { A = 1 } : Color.Black);
        Background.Alpha = alpha;
        Run(1, duration, onCompleted, () => signalBus.SafeFire(new FadedToBlack()));
    }

    /// <summary>Fades back as soon as something else can be seen, so that the map does not appear for a moment in between.</summary>
    /// <param name="atMost">Seconds after which it fades back anyway.</param>
    public void FadeBackWhen(Func<bool> isReady, float atMost)
    {
        isAwaited = isReady;
        awaitedUntil = Host.Current.Clock.RealTime + atMost;
    }

    public void FadeBack(Action? onCompleted, float duration)
    {
        EndCurrent();
        Canvas.Enabled = true;
        Run(0, duration, onCompleted, () =>
        {
            Canvas.Enabled = false;
            Canvas.Order = FadeDefaultSettings.SORTING_ORDER;
            signalBus.SafeFire(new FadedBack());
        });
    }

    protected override void OnUpdate()
    {
        if (isAwaited is { } isReady && (isReady() || Host.Current.Clock.RealTime >= awaitedUntil))
            FadeBack(null, FadeDefaultSettings.DEFAULT_FADE_DURATION);
    }

    private void Run(float alpha, float duration, Action? onCompleted, Action atEnd)
    {
        currentCallback = onCompleted;
        if (duration <= 0)
        {
            Background.Alpha = alpha;
            Complete();
        }
        else
        {
            currentFade = Background.FadeTo(alpha, duration).OnComplete(Complete);
        }

        void Complete()
        {
            // Reset first, because the callback may start the next fade.
            currentFade = null;
            currentCallback = null;
            atEnd();
            onCompleted?.Invoke();
        }
    }

    /// <summary>The callback of a replaced fade is called before the new fade starts.</summary>
    private void EndCurrent()
    {
        isAwaited = null;
        var fade = currentFade;
        var callback = currentCallback;
        currentFade = null;
        currentCallback = null;
        fade?.Kill();
        callback?.Invoke();
    }
}
