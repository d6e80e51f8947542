/*
 * Lays out the season page and keeps it in step with the module. OnInitialize subscribes to the
 * module and calls Apply, which rebuilds the cards whenever the event data is replaced; OnClose
 * undoes both. While the page is shown, OnUpdate runs the timer and asks the module for an early
 * check after the season's end. The pool from Construct must exist before OnInitialize.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Contracts;

/// <summary>The season page: the final reward, the remaining time, and a card for each task.</summary>
public sealed class SeasonContractsSubPanel : SlidingSubPanel
{
    private readonly List<SeasonContractSlot> cards = [];
    [Inject] private SeasonContractsModule module = null!;
    [Inject] private IFeaturesProvider features = null!;
    [Inject] private IPassesManager passes = null!;
    [Inject] private ISyncedTimeSource time = null!;
    private ObjectPool<SeasonContractSlot, QuestProgress> pool = null!;
    private bool isShown;
    private bool hasReportedEnd;

    public required Template CardTemplate { get; init; }

    public required Transform CardsRoot { get; init; }

    public required SeasonCompletionSlot SeasonCompletionSlot { get; init; }

    public required TimeLeftLabel Timer { get; init; }

    /// <summary>Everything that is shown only during a season.</summary>
    public required Component Season { get; init; }

    public required Component NoSeason { get; init; }

    /// <summary>Shown instead, beside the daily page, until a skill unlocks this page.</summary>
    public required Component Locked { get; init; }

    public required Label LockedText { get; init; }

    public IReadOnlyList<SeasonContractSlot> Cards => cards;

    /// <summary>Called when a season begins or ends.</summary>
    public Action? OnStateChanged { get; set; }

    public bool ShowsSeason => IsUnlocked && module.ActiveEvent is not null;

    public bool IsUnlocked => features.IsUnlocked(FeatureType.TimedTasks);

    /// <summary>
    /// Falls back to level 1 if no skill unlocks the feature or the skill has no level on the path.
    /// </summary>
    private int RequiredLevel => features.TryGetSkillForFeature(FeatureType.TimedTasks, out var skill)
        && passes.TryGetMorvanePathLevelForSkill(skill, out var level) ? level : 1;

    public override void OnInitialize()
    {
        module.OnActiveEventChanged += Apply;
        module.OnContractClaimed += SeasonCompletionSlot.RefreshView;
        // The event reports later changes only, so the data that is already loaded is applied
        // here.
        Apply(module.ActiveEvent);
    }

    public override void OnShow(object? data)
    {
        isShown = true;
        // Allows one new request for a check each time the page is shown.
        hasReportedEnd = false;
        ShowState();
        cards.ForEach(card => card.Refresh());
        SeasonCompletionSlot.RefreshView();
    }

    public override void OnHide() => isShown = false;

    public override void OnClose()
    {
        module.OnActiveEventChanged -= Apply;
        module.OnContractClaimed -= SeasonCompletionSlot.RefreshView;
        pool.DespawnAll();
    }

    protected override void OnUpdate()
    {
        if (!isShown || module.ActiveEvent is not { } season)
            return;
        var left = season.EndTime - time.Now.UtcDateTime;
        Timer.Refresh(left);
        // Updates the page immediately instead of at the module's next check.
        if (left < TimeSpan.FromSeconds(-1) && !hasReportedEnd)
        {
            // Stops the request from being repeated in every frame. At 0.5 seconds past the end
            // nothing happens yet; at 1.2 seconds the module is asked once.
            hasReportedEnd = true;
            module.RequestRefresh();
        }
    }

    private void Construct(Container container) => pool = new(container, new PoolPlan(CardTemplate, Root: CardsRoot));

    private void ShowState()
    {
        Locked.Object.ActiveSelf = !IsUnlocked;
        LockedText.Text = ContractTexts.Get("SEASON_LOCKED_NOTE", RequiredLevel);
        Season.Object.ActiveSelf = ShowsSeason;
        // Exactly one of the three views is active: locked, season, or no season.
        NoSeason.Object.ActiveSelf = IsUnlocked && !ShowsSeason;
        OnStateChanged?.Invoke();
    }

    private void Apply(SeasonEventData.Event? season)
    {
        // Returning the cards first detaches them from their old trackers before they are reused
        // for the new tasks.
        pool.DespawnAll();
        cards.Clear();
        ShowState();
        SeasonCompletionSlot.RefreshView();
        // Without a season there are no cards, even if the module still lists tasks.
        foreach (var task in season is null ? [] : module.SubContractProgresses)
        {
            cards.Add(pool.Spawn(task, CardsRoot));
            // A reused card can still have its old position among its siblings; moving each one to
            // the end gives the order of the module's list.
            cards[^1].Transform.SetAsLast();
        }
    }
}
