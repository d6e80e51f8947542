/*
 * Opens on a signal from a clicked plate and closes when the countdown ends, on a tap, on a filter
 * change or when senses mode is toggled. OnUpdate checks the first two and refreshes the
 * countdown. Closing also sends the hide signal, which ends the highlight of the plate.
 */
namespace MorvaneWorld.Poi;

/// <summary>Shows the name and countdown of the clicked plate. A short click elsewhere closes it; rotating the map does not.</summary>
public sealed class MorvaneSensesTooltip : Component
{
    private const float AppearDuration = 0.125f;
    private const float DisappearDuration = 0.15f;

    /// <summary>In seconds. A touchpad holds the button for nearly 0.2 seconds after a tap.</summary>
    private const float MaxTapTime = 0.3f;

    [Inject] private SignalBus signalBus = null!;
    [Inject] private ISyncedTimeSource time = null!;
    [Inject] private IInputController input = null!;
    /// <summary>
    /// The second at which the countdown ends, not a duration. At 0 there is no countdown.
    /// </summary>
    private long ttl;
    /// <summary>
    /// The second for which the timer text was last built, so that the text is not built again in
    /// each frame.
    /// </summary>
    private long shownSecond;
    private double? pressTime;

    public required CanvasGroup Group { get; init; }

    public required Label NameText { get; init; }

    public required Label RarityText { get; init; }

    public required SceneObject TimerGroup { get; init; }

    public required Label TimerText { get; init; }

    public bool IsActive { get; private set; }

    private void Construct()
    {
        signalBus.Subscribe<ShowMorvaneSensesTooltipSignal>(Show);
        signalBus.Subscribe<SetMorvaneSensesFilterSignal>(CleanUp);
        signalBus.Subscribe<MorvaneSensesToggledSignal>(CleanUp);
    }

    protected override void OnUpdate()
    {
        if (!IsActive)
            return;
        var now = Host.Current.Clock.ScreenTime;
        if (input.PointerPressedIgnoreUI)
            pressTime = now;
        // Pressed at 10.0 and released at 10.2 is a tap; released at 10.5 is not. While pressTime
        // is null the comparison is false, so a release without a recorded press closes nothing.
        var isTapped = input.PointerReleasedIgnoreUI && !input.PointerCanceled && now - pressTime < MaxTapTime;
        if ((ttl > 0 && time.LinuxSeconds >= ttl) || isTapped)
            CleanUp();
        else if (shownSecond != time.LinuxSeconds)
            UpdateTimer();
    }

    private void Show(ShowMorvaneSensesTooltipSignal tooltip)
    {
        // Resets the press, so that the click on the plate does not close the tooltip.
        NameText.Text = tooltip.Title;
        RarityText.Text = tooltip.Subtitle;
        ttl = tooltip.Ttl;
        pressTime = null;
        TimerGroup.ActiveSelf = ttl > 0;
        UpdateTimer();
        Fade(isShown: true);
    }

    private void UpdateTimer()
    {
        shownSecond = time.LinuxSeconds;
        // With an end at 1000 and the clock at 940, 60 seconds are shown. A time that has passed
        // gives zero instead of a negative span.
        TimerText.Text = TimeUtilities.TimeSpanToTime2(TimeSpan.FromSeconds(Math.Max(0, ttl - shownSecond)));
    }

    private void CleanUp()
    {
        signalBus.SafeFire(new HideMorvaneSensesTooltipSignal());
        Fade(isShown: false);
    }

    private void Fade(bool isShown)
    {
        IsActive = isShown;
        // Stops a fade that is still running, which would otherwise work against the new one.
        Host.Current.Tweens.Kill(Group);
        Group.FadeTo(isShown ? 1 : 0, isShown ? AppearDuration : DisappearDuration);
    }
}
