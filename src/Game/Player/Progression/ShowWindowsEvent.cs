using System.Collections;
using MorvaneWorld.Character;
using MorvaneWorld.Rewards;
using MorvaneWorld.Shop;

namespace MorvaneWorld.Player;

/// <summary>
/// Shows the windows of a new level: increased statistics, the unlocking of nests, and a first shop offer. Afterwards the level path is
/// opened.
/// </summary>
public sealed class ShowWindowsEvent : LevelUpEvent
{
    private const float MaxWaitForOffer = 5;

    private readonly IGameConfigData gameConfig;
    private readonly IShopItemsSource shop;
    private readonly IClientWorker clientWorker;
    private readonly IPassesManager passesManager;
    private readonly IPlayerStats playerStats;
    private readonly IIntStorage<Skill> skills;
    private readonly AnnouncedLevel announced;
    private readonly SignalBus signalBus;

    /// <summary>Windows that were not shown yet, with the level before the one that they announce.</summary>
    private readonly List<(int From, IWindowContent Window)> unseen = [];
    private readonly List<(int RequiredLevel, IWindowContent Window)> windowsData = [];
    private readonly Queue<(int From, int To)> levelUps = [];
    private int preparedLevel;

    public ShowWindowsEvent(
        int currentLevel,
        IGameConfigData gameConfig,
        IShopItemsSource shop,
        IClientWorker clientWorker,
        IPassesManager passesManager,
        IPlayerStats playerStats,
        IIntStorage<Skill> skills,
        IFeaturesProvider features,
        AnnouncedLevel announced,
        SignalBus signalBus)
    {
        this.gameConfig = gameConfig;
        this.shop = shop;
        this.clientWorker = clientWorker;
        this.passesManager = passesManager;
        this.playerStats = playerStats;
        this.skills = skills;
        this.announced = announced;
        this.signalBus = signalBus;
        UpdateLevel(currentLevel);
        var nestLevel = features.TryGetSkillForFeature(FeatureType.Nests, out var skill)
            && passesManager.TryGetMorvanePathLevelForSkill(skill, out var level)
                ? level
                : gameConfig.NestPlayerMinimalLevel;
        windowsData.Add((nestLevel, new NestAvailableData()));
        signalBus.Subscribe<WindowLoadedSignal>(OnWindowLoaded);
    }

    public override bool Decide(int newLevel) => CurrentLevel < newLevel;

    /// <summary>A level that is reached while the windows of another are being prepared is queued.</summary>
    public override void Resolve(int newLevel)
    {
        levelUps.Enqueue((CurrentLevel, newLevel));
        UpdateLevel(newLevel);
        if (levelUps.Count == 1)
            RoutineRunner.PlayRoutine(ShowInTurn());
    }

    private IEnumerator ShowInTurn()
    {
        while (levelUps.TryPeek(out var levelUp))
        {
            if (Crosses(levelUp, gameConfig.StartingBundleRecommendLevel))
                yield return FindOffer();
            var others = windowsData.Where(entry => Crosses(levelUp, entry.RequiredLevel)).Select(entry => entry.Window);
            IWindowContent[] windows = [CreateLevelUpWindowData(levelUp), .. others];
            // An offer is no news that the player could miss.
            unseen.AddRange(windows.Where(window => window is not RecommendBundleData).Select(window => (levelUp.From, window)));
            preparedLevel = levelUp.To;
            signalBus.SafeFire(new ShowWindow(windows));
            levelUps.Dequeue();
        }
    }

    private static bool Crosses((int From, int To) levelUp, int level) => levelUp.From < level && level <= levelUp.To;

    /// <summary>The gains of all levels that were passed at once.</summary>
    private LevelUpWindowData CreateLevelUpWindowData((int From, int To) levelUp)
    {
        var levels = Enumerable.Range(levelUp.From + 1, levelUp.To - levelUp.From).ToList();
        var gains = levels.SelectMany(level => RewardsOf(level, ItemTypeIds.StatBundle).Take(1))
            .SelectMany(bundle => playerStats.GetStatItemsListFromBundle(bundle.ItemId))
            .GroupBy(gain => gain.Stat, (stat, gains) => (stat, gains.Sum(gain => gain.Amount)));
        var learnt = levels.SelectMany(level => RewardsOf(level, ItemTypeIds.Skill))
            .SelectMany(reward => skills.TryGetValue(reward.ItemId, out var skill) ? new[] { (skill.Name, skill.Description) } : []);
        return new(levelUp.To, [.. gains]) { Skills = [.. learnt] };
    }

    private IReadOnlyList<PassReward> RewardsOf(int level, ItemTypeIds kind) =>
        passesManager.TryGetSpecificCondition(PlayerData.PathPassId, PassConditionType.Experience, level, out var condition)
            && condition.TryGetItemTypeRewards(PassRewardType.Passive, kind, out var rewards)
                ? rewards
                : [];

    /// <summary>The offer is only for players without purchases, which the server checks. Without a response it is skipped.</summary>
    private IEnumerator FindOffer()
    {
        CheckInAppStatusResponse? status = null;
        using var subscription = signalBus.Subscribe<MethodMessage<CheckInAppStatusResponse>>(answer => status = answer.Data);
        clientWorker.Send(new CheckInAppStatusRequest());
        var end = Host.Current.Clock.RealTime + MaxWaitForOffer;
        yield return Wait.Until(() => status is not null || Host.Current.Clock.RealTime >= end);
        if (status is { Result: false } && FindStarterPack() is { } offer)
            windowsData.Add((gameConfig.StartingBundleRecommendLevel, new RecommendBundleData(offer)));
    }

    private ShopItem? FindStarterPack() =>
        shop.ShopItems.FirstOrDefault(offer => offer.LayoutInfo.GroupsDictionary.Values.Contains(nameof(GroupType.Starter_Pack)));

    /// <summary>
    /// A window may be queued behind others for a long time, and a fight discards it. If the player leaves the game before, the next start
    /// announces the level again.
    /// </summary>
    private void OnWindowLoaded(WindowLoadedSignal window)
    {
        if (unseen.RemoveAll(entry => entry.Window == window.Content) == 0)
            return;
        announced.Set(unseen.Count > 0 ? unseen.Min(entry => entry.From) : preparedLevel);
        // Not earlier, because a question in a fight can be closed while these windows still wait.
        signalBus.Unsubscribe<AllWindowsClosedSignal>(OnAllWindowsClosed);
        signalBus.Subscribe<AllWindowsClosedSignal>(OnAllWindowsClosed);
    }

    private void OnAllWindowsClosed()
    {
        signalBus.Unsubscribe<AllWindowsClosedSignal>(OnAllWindowsClosed);
        signalBus.SafeFire(new OpenPanelSignal(GUIPanelIdentifier.Character, new CharacterPanelData(CharacterTab.MorvanePath)));
    }
}
