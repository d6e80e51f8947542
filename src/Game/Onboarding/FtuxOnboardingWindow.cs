using MorvaneWorld.Hud;

namespace MorvaneWorld.Onboarding;

/// <summary>
/// Pages that explain a feature. The button leads to the next page, and closes the last one. Where the window has room, all pages are visible at
/// once.
/// </summary>
public sealed class FtuxOnboardingWindow : AnimatedWindow<FtuxOnboardingWindowData>
{
    private const float DisabledAlpha = 0.2f;

    private SlidesPanel? slides;
    private int lastPanelIndex;
    private float panelWidth;
    private float pagesHeight;

    /// <summary>The background. As wide as the visible pages.</summary>
    public required RectTransform Panel { get; init; }

    public required IReadOnlyDictionary<FtuxType, SlidesPanel> Sets { get; init; }

    /// <summary>The part of the panel with the pages.</summary>
    public required RectTransform Pages { get; init; }

    /// <summary>The height of a single page where it is twice as wide.</summary>
    public required float LowPageHeight { get; init; }

    /// <summary>The height of several pages side by side.</summary>
    public required float WidePageHeight { get; init; }

    /// <summary>As many as the longest set has pages. A single page has none.</summary>
    public required IReadOnlyList<Image> Dots { get; init; }

    public required Button NextButton { get; init; }

    public required Label ButtonText { get; init; }

    public IReadOnlyList<AudioEventTag> WelcomeAudioTags { get; init; } = [];

    private bool IsLastPageInView => slides is not null && (slides.ShowsAll || slides.CurrentPanel == lastPanelIndex);

    public override void Show()
    {
        slides?.Toggle(true);
        base.Show();
    }

    public override void Hide()
    {
        slides?.Toggle(false);
        base.Hide();
    }

    /// <summary>Somebody who closes it in any way has read what is in view.</summary>
    public override bool Close()
    {
        if (IsShownNow && !IsClosingNow && IsLastPageInView)
            Data?.OnIntentionallyClosed?.Invoke();
        return base.Close();
    }

    protected override void OnInitialized()
    {
        panelWidth = Panel.Width;
        pagesHeight = Pages.Height;
        NextButton.OnClick(OnNextPressed);
        foreach (var set in Sets.Values)
        {
            set.SetSignalBus(SignalBus);
            set.OnTransitionEnd = OnPanelsTransition;
        }
    }

    protected override void LoadData(FtuxOnboardingWindowData data)
    {
        if (!Sets.TryGetValue(data.FtuxType, out slides))
        {
            Log.Error($"Ftux for {data.FtuxType} not implemented");
            Close();
            return;
        }

        foreach (var set in Sets.Values)
            set.Object.Parent!.ActiveSelf = set == slides;
        lastPanelIndex = slides.Transform.Children.Count - 1;
        Canvas.Columns = lastPanelIndex + 1;
        Canvas.MaxColumns = Math.Max(2, Canvas.Columns);
        // The window may have been closed while a page was turning.
        slides.Reset();
        slides.InstantTransition = true;
        slides.TransitionTo(0f);
        slides.InstantTransition = false;
        SignalBus.SafeFire(new CloseMenuSignal());
        if (data.ShouldPlayWelcomeSound)
            PlaySFX(WelcomeAudioTags);
        base.LoadData(data);
    }

    protected override void CleanUp() => slides?.Toggle(false);

    private void OnNextPressed()
    {
        if (IsLastPageInView)
            Close();
        else
            slides!.TransitionToByIndex(slides.CurrentPanel + 1);
    }

    private void OnPanelsTransition(int page)
    {
        var showsAll = slides!.ShowsAll;
        Panel.Width = panelWidth + (Canvas.ShownColumns - 1) * slides.PanelWidth;
        Pages.Height = !showsAll ? pagesHeight : lastPanelIndex == 0 ? LowPageHeight : WidePageHeight;
        ButtonText.Text = Texts.Translate(showsAll || page == lastPanelIndex ? "UI/PANELS/FTUX/BEGIN" : "COMMON/CONTINUE");
        for (var i = 0; i < Dots.Count; i++)
        {
            Dots[i].Object.ActiveSelf = !showsAll && lastPanelIndex > 0 && i <= lastPanelIndex;
            Dots[i].Alpha = i == page ? 1f : DisabledAlpha;
        }
    }
}
