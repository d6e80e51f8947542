using MorvaneWorld.Core;
using MorvaneWorld.Onboarding;
using MorvaneWorld.Player;
using MorvaneWorld.Protocol;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Character;

public sealed class MorvanePathPooledScroll : PooledScroll<MorvanePathPooledScrollElementData, MorvanePathPooledScrollElementView>;

/// <summary>
/// The third tab of the character panel: all levels with their rewards, the highest on top. When the panel opens on this tab, it shows
/// the onboarding once, then a new rank if the level has one, and then animates the level's rewards.
/// </summary>
public sealed class MorvanePathSubPanel : SlidingSubPanel
{
    public const string FtuxSeenKey = "WasMorvanePathFtuxSeenByPlayer";

    private ObjectPool<MorvanePathPooledScrollElementView, MorvanePathPooledScrollElementData> views = null!;
    [Inject] private IPassesManager passes = null!;
    [Inject] private IPlayerData playerData = null!;
    [Inject] private IPlayerInventory inventory = null!;
    [Inject] private IPlayerStats stats = null!;
    [Inject] private IWorldProgress worldProgress = null!;
    [Inject] private IPersistentDataController preferences = null!;
    [Inject] private SignalBus signalBus = null!;
    private List<MorvanePathPooledScrollElementData> levels = [];
    private bool isShown;
    private int shownLevel;
    private bool hasClaimed;

    public required MorvanePathPooledScroll Scroll { get; init; }

    public required MorvanePathUISettings Settings { get; init; }

    public required Template ElementTemplate { get; init; }

    /// <summary>The view of the player's level, while it is near the viewport.</summary>
    public MorvanePathPooledScrollElementView? CurrentMorvanePathElement =>
        Scroll.ActiveElementViews.GetValueOrDefault(IndexOf(playerData.GetLevel()));

    public override void OnShow(object? data)
    {
        isShown = true;
        RefreshList();
        if (data is not CharacterPanelData { ShowTab: CharacterTab.MorvanePath })
            return;
        CurrentMorvanePathElement?.SetUnlockAnimationsPending();
        if (preferences.HasKey(FtuxSeenKey))
        {
            ShowNewRankOrUnlocks();
            return;
        }

        signalBus.SafeFire(new ShowWindow(
            new FtuxOnboardingWindowData(FtuxType.MorvanePath, () => preferences.SaveKey(FtuxSeenKey, 1), ShouldPlayWelcomeSound: true)));
    }

    public override void OnHide()
    {
        isShown = false;
        Scroll.CleanUp();
    }

    public override void OnClose() => OnHide();

    public override void OnSlidesTransitionEnd(int index)
    {
        if (index != (int)CharacterTab.MorvanePath && Scroll.Initialized)
            GoToLevelPosition(playerData.GetLevel());
    }

    public void GoToLevelPosition(int level) => Scroll.ChangePosition(IndexOf(level));

    /// <summary>The player can reach a level while the panel is open.</summary>
    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (isShown && shownLevel != playerData.GetLevel())
            RefreshList();
    }

    private void Construct(Container container)
    {
        views = new(container, new PoolPlan(ElementTemplate, Root: Transform));
        signalBus.Subscribe<MorvanePathPassUpdatedSignal>(RefreshList);
        signalBus.Subscribe<MethodMessage<ClaimPassSlotRewardsResponse>>(claim => hasClaimed |= claim.Data.Result);
        signalBus.Subscribe<WindowClosed>(OnWindowClosed);
        signalBus.Subscribe<AllWindowsClosedSignal>(GoToNextLootBox);
    }

    /// <summary>After a loot box has been opened: the next one can be outside the viewport.</summary>
    private void GoToNextLootBox()
    {
        if (isShown && hasClaimed && levels.Find(level => level.IsClaimable) is { } next)
            GoToLevelPosition(next.Level);
        hasClaimed = false;
    }

    private int IndexOf(int level) => levels.FindIndex(entry => entry.Level == level);

    private void RefreshList()
    {
        Scroll.CleanUp();
        shownLevel = playerData.GetLevel();
        var pass = playerData.MorvanePathPassId;
        if (!isShown || passes.GetPassData(pass, PassConditionType.Experience) is not { } progress
            || !passes.TryGetConditionsDictionary(pass, PassConditionType.Experience, out var conditions))
        {
            return;
        }

        levels =
        [
            .. conditions.Values.OrderByDescending(condition => condition.PassOrder).Select(condition =>
                new MorvanePathPooledScrollElementData(condition, progress, inventory, stats, Settings)
                {
                    RankSpritesSet = Settings.GetRankSpriteSet(worldProgress.GetMorvaneRankForLevel(condition.PassOrder)?.Type),
                    ScrollSize = conditions.Count,
                }),
        ];
        Scroll.Initialize(level => views.Spawn(level), levels, IndexOf(shownLevel));
    }

    private void ShowNewRankOrUnlocks()
    {
        if (levels.ElementAtOrDefault(IndexOf(playerData.GetLevel())) is { ShowsRank: true, MorvaneRankItem: { } rank })
            signalBus.SafeFire(new ShowWindow(new MorvanePathNewRankWindowData(Settings, rank.Type), hideCurrentWindow: true));
        else
            CurrentMorvanePathElement?.ToggleUnlocksClaimed();
    }

    private void OnWindowClosed(WindowClosed closed)
    {
        if (!isShown)
            return;
        if (closed is { Content: FtuxOnboardingWindowData { FtuxType: FtuxType.MorvanePath }, ForceClose: false })
            ShowNewRankOrUnlocks();
        else if (closed.Content is MorvanePathNewRankWindowData or FtuxOnboardingWindowData { FtuxType: FtuxType.MorvanePath })
            CurrentMorvanePathElement?.ToggleUnlocksClaimed();
    }
}
