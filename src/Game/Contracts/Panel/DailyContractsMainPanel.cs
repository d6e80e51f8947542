using MorvaneWorld.Analytics;
using MorvaneWorld.Onboarding;

namespace MorvaneWorld.Contracts;

/// <summary>The contracts panel: the daily page with the stamp card, and the season page once a skill has unlocked it.</summary>
public sealed class DailyContractsMainPanel : GuiPanel
{
    [Inject] private ContractBanners banners = null!;

    public required SeasonContractsSubPanel SeasonContracts { get; init; }

    public required Toggle SeasonTab { get; init; }

    public required Component SeasonLock { get; init; }

    public required TutorialArrow SeasonTutorialArrow { get; init; }

    public override GUIPanelIdentifier PanelIdentifier => GUIPanelIdentifier.Tasks;

    public override MapState MapState => MapState.Contracts;

    public override void Show(GUIPanelData? data)
    {
        ShowTab(data);
        base.Show(data);
    }

    /// <summary>A banner leads to its page, also from the other one.</summary>
    public override void ShowAgain(GUIPanelData? data) => ShowTab(data);

    public override void Hide()
    {
        SeasonTutorialArrow.Toggle(false);
        base.Hide();
    }

    /// <summary>Closes a question first.</summary>
    public override void Back()
    {
        if (!SubPanels.OfType<DailyContractsSubPanel>().Any(page => page.TryCloseQuestion()))
            base.Back();
    }

    protected override void Initialize()
    {
        Slides!.OnTransitionEnd += OnSlidesTransitionEnd;
        SeasonContracts.OnStateChanged = ChooseWidePage;
        base.Initialize();
    }

    private void ShowTab(GUIPanelData? data)
    {
        var isUnlocked = SeasonContracts.IsUnlocked;
        SeasonTab.Interactable = isUnlocked;
        Slides!.EnableDragging = isUnlocked;
        SeasonLock.Object.ActiveSelf = !isUnlocked;
        SeasonTutorialArrow.RefreshVisibility();
        ChooseWidePage();
        Slides.ResetAllPanelsToTop();
        var tab = isUnlocked && data is ContractsPanelData contracts ? contracts.ShowTab : ContractsTab.Daily;
        Slides.TransitionToByIndex((int)tab);
        banners.MarkSeen(tab);
    }

    /// <summary>In a wide window a season's tasks need more room than the contracts of the day.</summary>
    private void ChooseWidePage() =>
        Slides!.WidePage = (int)(SeasonContracts.ShowsSeason ? ContractsTab.Season : ContractsTab.Daily);

    private void OnSlidesTransitionEnd(int index)
    {
        if (IsVisible && (index != (int)ContractsTab.Season || SeasonContracts.IsUnlocked))
            banners.MarkSeen((ContractsTab)index);
        if (index == (int)ContractsTab.Season && SeasonContracts.IsUnlocked)
            SeasonTutorialArrow.FinishTutorial();
        foreach (var part in SubPanels)
            part.OnSlidesTransitionEnd(index);
    }
}
