using MorvaneWorld.Onboarding;
using MorvaneWorld.Player;

namespace MorvaneWorld.Character;

public sealed class MorvanePathPooledScroll : PooledScroll<MorvanePathPooledScrollElementData, MorvanePathPooledScrollElementView>;

/// <summary>A direction of the path.</summary>
/// <param name="ElementTemplate">A level.</param>
public sealed record PathLook(MorvanePathUISettings Settings, Template ElementTemplate);

/// <summary>
/// The third tab of the character panel: all levels with their rewards, the highest on top, or at the right in a wide window. When the panel
/// opens on this tab, it shows the onboarding once, then a new rank if the level has one, and then animates the level's rewards.
/// </summary>
public sealed class MorvanePathSubPanel : SlidingSubPanel
{
    public const string FtuxSeenKey = "WasMorvanePathFtuxSeenByPlayer";

    /// <summary>In units per second, while an arrow key is held.</summary>
    private const float KeySpeed = 2600;

    /// <summary>From the middle of a milestone to that of the portrait beside it.</summary>
    private const float PortraitDistance = 172;

    private Dictionary<PathLook, ObjectPool<MorvanePathPooledScrollElementView, MorvanePathPooledScrollElementData>> views = null!;
    [Inject] private IPassesManager passes = null!;
    [Inject] private IPlayerData playerData = null!;
    [Inject] private IPlayerInventory inventory = null!;
    [Inject] private IPlayerStats stats = null!;
    [Inject] private IWorldProgress worldProgress = null!;
    [Inject] private ICharacterProgression progression = null!;
    [Inject] private IPersistentDataController preferences = null!;
    [Inject] private SignalBus signalBus = null!;
    private List<MorvanePathPooledScrollElementData> levels = [];
    private bool isShown;
    private int shownLevel;
    private int shownExperience;
    private bool hasClaimed;

    public required MorvanePathPooledScroll Scroll { get; init; }

    /// <summary>Leads upwards.</summary>
    public required PathLook Usual { get; init; }

    /// <summary>Leads to the right.</summary>
    public required PathLook Sideways { get; init; }

    public PathLook Look
    {
        get => field ?? Usual;
        set
        {
            if (Look == value)
                return;
            Scroll.CleanUp();
            field = value;
            Scroll.IsSideways = value.Settings.IsSideways;
            RefreshList();
        }
    }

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

    /// <summary>Scrolls to a loot box that can be claimed, if there is one.</summary>
    public void GoToLootBox()
    {
        if (isShown && levels.Find(level => level.IsClaimable) is { } next)
            GoToLevelPosition(next.Level);
    }

    /// <summary>The player can gain experience and reach a level while the panel is open.</summary>
    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (isShown && shownLevel != playerData.GetLevel())
            RefreshList();
        else if (isShown && shownExperience != progression.GetCurrentLeveLExperience())
            PlacePlayer();
        if (isShown && Scroll.IsSideways)
            FollowKeys();
    }

    private void Construct(Container container)
    {
        views = ((PathLook[])[Usual, Sideways]).ToDictionary(look => look,
            look => new ObjectPool<MorvanePathPooledScrollElementView, MorvanePathPooledScrollElementData>(
                container, new PoolPlan(look.ElementTemplate, Root: Transform)));
        signalBus.Subscribe<MorvanePathPassUpdatedSignal>(RefreshList);
        signalBus.Subscribe<MethodMessage<ClaimPassSlotRewardsResponse>>(claim => hasClaimed |= claim.Data.Result);
        signalBus.Subscribe<WindowClosed>(OnWindowClosed);
        signalBus.Subscribe<AllWindowsClosedSignal>(OnWindowsClosed);
    }

    private void FollowKeys()
    {
        var input = Host.Current.Input;
        var way = (input.IsHeld(Key.Left) ? 1 : 0) - (input.IsHeld(Key.Right) ? 1 : 0);
        if (way != 0 && !input.TextHasFocus && IsInFront())
            Scroll.ScrollRect.Velocity = new Vector2(way * KeySpeed, 0);
    }

    /// <summary>Whether no window covers the path.</summary>
    private bool IsInFront()
    {
        var hits = new List<RectTransform>();
        Host.Current.Ui.HitTest(ScrollRect!.Rect.ScreenRect.Center, hits);
        return hits is [var front, ..] && front.Object.GetComponentInParents<MorvanePathSubPanel>() == this;
    }

    /// <summary>After a loot box has been opened: the next one can be outside the viewport.</summary>
    private void OnWindowsClosed()
    {
        if (hasClaimed)
            GoToLootBox();
        hasClaimed = false;
    }

    private MorvanePathUISettings Settings => Look.Settings;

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
            .. conditions.Values.OrderBy(condition => Settings.IsSideways ? condition.PassOrder : -condition.PassOrder).Select(condition =>
                new MorvanePathPooledScrollElementData(condition, progress, inventory, stats, Settings)
                {
                    RankSpritesSet = Settings.GetRankSpriteSet(worldProgress.GetMorvaneRankForLevel(condition.PassOrder)?.Type),
                    ScrollSize = conditions.Count,
                }),
        ];
        Scroll.Initialize(level => views[Look].Spawn(level), levels, IndexOf(shownLevel));
        PlacePlayer();
    }

    /// <summary>
    /// On a path that leads to the right, the portrait stands between two milestones, as far as the player's experience. Both sections show it
    /// in the same place, because either can cover the other and either can be outside the viewport.
    /// </summary>
    private void PlacePlayer()
    {
        shownExperience = progression.GetCurrentLeveLExperience();
        var index = IndexOf(shownLevel);
        if (!Settings.IsSideways || index < 0)
            return;
        var place = Milestone(levels[index]);
        if (index + 1 < levels.Count)
        {
            var part = Math.Clamp((float)shownExperience / Math.Max(progression.GetNextLevelRequiredExperience(), 1), 0, 1);
            place = float.Lerp(place + PortraitDistance, Milestone(levels[index + 1]) - PortraitDistance, part);
        }

        foreach (var section in levels.Skip(index).Take(2))
        {
            section.PlayerPlace = place - section.Position - section.Size / 2;
            Scroll.ActiveElementViews.GetValueOrDefault(section.Index)?.ShowPlayer();
        }

        float Milestone(MorvanePathPooledScrollElementData level) => level.Position + (level.Size + Settings.BarSize) / 2;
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
