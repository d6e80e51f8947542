/*
 * Keeps the player's progress in passes and turns claimed level rewards into inventory items,
 * analytics events and a window. Progress arrives through OnProgress, which replaces the stored
 * record of that pass; for the level path it also refreshes the badges and fires the signal that
 * other classes follow. OnLevelUp advances the same record locally between responses. A claim
 * starts in ClaimMorvanePathConditionRewards and ends in OnClaimed, with input blocked in between.
 */
using System.Diagnostics.CodeAnalysis;
using MorvaneWorld.Analytics;
using MorvaneWorld.Rewards;

namespace MorvaneWorld.Player;

public sealed class PassesManager : IPassesManager
{
    /// <summary>The game counts up to the level that the server names.</summary>
    private const int MaxLevel = 1000;

    private readonly IClientWorker clientWorker;
    private readonly IIntStorage<Pass> passes;
    private readonly IPlayerInventory inventory;
    private readonly ISynchronizer synchronizer;
    private readonly SignalBus signalBus;
    private readonly PathBadges badges;
    private readonly SkillLevels skillLevels;
    /// <summary>
    /// Keyed by pass id, then by condition type. A pass has no entry until its first successful
    /// response.
    /// </summary>
    private readonly Dictionary<int, Dictionary<PassConditionType, PassProgressData>> progress = [];

    public PassesManager(
        IClientWorker clientWorker,
        IIntStorage<Pass> passes,
        IIntStorage<Skill> skills,
        IIntStorage<Brewer> stations,
        IPlayerInventory inventory,
        ISynchronizer synchronizer,
        SignalBus signalBus)
    {
        this.clientWorker = clientWorker;
        this.passes = passes;
        this.inventory = inventory;
        this.synchronizer = synchronizer;
        this.signalBus = signalBus;
        badges = new PathBadges(signalBus);
        skillLevels = new SkillLevels(skills, stations);
        signalBus.Subscribe<MethodMessage<GetPassProgressResponse>>(OnProgress);
        signalBus.Subscribe<MethodMessage<ClaimPassSlotRewardsResponse>>(OnClaimed);
    }

    /// <summary>
    /// Without an answer the stored progress stays as it is. OnProgress is also subscribed to the
    /// signal bus, so responses that arrive there are handled the same way.
    /// </summary>
    public void Initialize() => synchronizer.Synchronize<GetPassProgressResponse>(Method.GetPassProgress, answer =>
    {
        if (answer is not null)
            OnProgress(answer);
    });

    public void ClaimMorvanePathConditionRewards(int slotOrder)
    {
        // Input is blocked before sending and released in OnClaimed. Both signals carry this
        // instance, so keep the two in step.
        signalBus.SafeFire(new BlockInput(this));
        clientWorker.Send(new ClaimPassSlotRewardsRequest(PlayerData.PathPassId, (int)PassConditionType.Experience, slotOrder));
    }

    /// <summary>
    /// Null if the pass has no progress yet or the type is not in its record.
    /// </summary>
    public PassProgressData? GetPassData(int passId, PassConditionType type) => progress.GetValueOrDefault(passId)?.GetValueOrDefault(type);

    public bool TryGetPass(int passId, [NotNullWhen(true)] out Pass? pass) => passes.TryGetValue(passId, out pass);

    public bool TryGetMorvanePathPass([NotNullWhen(true)] out Pass? pass) => TryGetPass(PlayerData.PathPassId, out pass);

    public bool TryGetConditionsDictionary(
        int passId, PassConditionType type, [NotNullWhen(true)] out IReadOnlyDictionary<int, PassCondition>? conditions)
    {
        // Assigned up front because the right side of && is skipped when the path is missing, and
        // an out parameter must be set on every return.
        conditions = null;
        return TryGetMorvanePathPass(out var path) && path.TryGetConditionsDictionary(type, out conditions);
    }

    public bool TryGetSpecificCondition(
        int passId, PassConditionType type, int conditionOrder, [NotNullWhen(true)] out PassCondition? condition)
    {
        condition = null;
        return TryGetMorvanePathPass(out var path) && path.TryGetSpecificCondition(type, conditionOrder, out condition);
    }

    public bool TryGetPassRewardsTable(
        int passId, PassConditionType type, int conditionOrder, PassRewardType rewardType,
        [NotNullWhen(true)] out IReadOnlyList<PassReward>? rewards)
    {
        rewards = null;
        return TryGetMorvanePathPass(out var path) && path.TryGetRewardsList(type, conditionOrder, rewardType, out rewards);
    }

    public bool TryGetMorvanePathLevelForSkill(int skillId, out int level) => skillLevels.TryGet(skillId, out level);

    /// <summary>
    /// Does nothing before the level path's progress has been loaded. Going from level 3 to 5
    /// visits 4 and 5, so no level that was skipped over loses its badge.
    /// </summary>
    public void OnLevelUp(int newLevel, int newProgress)
    {
        if (GetPassData(PlayerData.PathPassId, PassConditionType.Experience) is not { } levels)
            return;
        // Read before the record is overwritten, otherwise the loop below would have no levels to
        // visit.
        var oldLevel = levels.AchievedConditionOrderNumber;
        levels.AchievedConditionOrderNumber = newLevel;
        levels.CurrentConditionProgress = newProgress;
        for (var level = oldLevel + 1; level <= newLevel; level++)
        {
            // Levels without claimable rewards get neither an unclaimed entry nor a badge.
            if (!TryGetPassRewardsTable(PlayerData.PathPassId, PassConditionType.Experience, level, PassRewardType.Claimable, out var rewards)
                || rewards.Count == 0)
            {
                continue;
            }

            levels.UnclaimedConditionsOrderNumbers.Add(level);
            badges.Mark(level);
        }
    }

    private void OnProgress(MethodMessage<GetPassProgressResponse> message)
    {
        if (!message.Data.Result)
            return;
        var pass = ReadProgress(message.Data);
        // The whole record is replaced, so changes made by OnLevelUp or OnClaimed last only until
        // the next response for this pass.
        progress[message.Data.PassId] = pass;
        if (message.Data.PassId != PlayerData.PathPassId)
            return;
        // The indexer cannot miss, because ReadProgress adds the experience type even if the
        // answer does not mention it.
        badges.Refresh(pass[PassConditionType.Experience]);
        signalBus.SafeFire(new MorvanePathPassUpdatedSignal(pass));
        foreach (var (_, known) in passes.GetAll())
            skillLevels.Learn(known);
    }

    /// <summary>
    /// The server omits zero values, so missing records are created for all types that are mentioned, and always for experience.
    /// </summary>
    private static Dictionary<PassConditionType, PassProgressData> ReadProgress(GetPassProgressResponse answer)
    {
        var types = answer.AchievedSlots.Keys
            .Concat(answer.ConditionTypeCurrentProgress.Keys)
            .Concat(answer.ConditionTypeNotAcquiredConsumables.Keys)
            .Append(PassConditionType.Experience);
        // Distinct is needed because ToDictionary throws on a duplicate key, and one type may
        // occur in several of the sources. The level is capped, so 1500 becomes 1000, which also
        // bounds the loop in PathBadges.Refresh.
        return types.Distinct().ToDictionary(type => type, type => new PassProgressData(type)
        {
            AchievedConditionOrderNumber = Math.Min(answer.AchievedSlots.GetValueOrDefault(type), MaxLevel),
            CurrentConditionProgress = answer.ConditionTypeCurrentProgress.GetValueOrDefault(type),
            UnclaimedConditionsOrderNumbers = [.. answer.ConditionTypeNotAcquiredConsumables.GetValueOrDefault(type) ?? new HashSet<int>()],
        });
    }

    private void OnClaimed(MethodMessage<ClaimPassSlotRewardsResponse> message)
    {
        var answer = message.Data;
        // Comes before the result check so that a refused claim releases the input too.
        signalBus.SafeFire(new UnblockInput(this));
        if (!answer.Result)
            return;
        // Skipped if that progress was never loaded; removing an order that is not in the set
        // changes nothing.
        GetPassData(answer.PassId, (PassConditionType)answer.PassConditionTypeId)?.UnclaimedConditionsOrderNumbers.Remove(answer.PassOrder);
        badges.Clear(answer.PassOrder);

        // One id is shared by all analytics events of this claim, which ties them together.
        var actionId = Guid.NewGuid().ToString();
        var claimed = new List<(Item, int)>();
        foreach (var reward in answer.Rewards)
        {
            // A reward that cannot be added is explained to the player, but is neither listed in
            // the window nor reported.
            if (!inventory.TryAddItem(reward.ItemTypeId, reward.ItemId, reward.Amount, out var item))
            {
                inventory.ExplainOwned(reward.ItemTypeId, reward.ItemId, signalBus);
                continue;
            }

            claimed.Add((item, reward.Amount));
            Report(actionId, reward, item);
        }

        // The window needs at least one added item and a pack to show; otherwise the claim ends
        // without it.
        if (claimed.Count > 0 && FindLootbox(answer.PassOrder) is { } lootbox)
            signalBus.SafeFire(new ShowWindow(new ItemClaimWindowData(lootbox, claimed, BigOpenSfx: true), hideCurrentWindow: true));
    }

    /// <summary>Returns the first pack among the level's rewards, or the default pack.</summary>
    private Pack? FindLootbox(int level)
    {
        // The default pack is used when the path is missing or the level has no pack reward. The
        // result is null if the inventory does not find the chosen pack.
        var box = TryGetMorvanePathPass(out var path)
            && path.TryGetItemTypeRewards(PassConditionType.Experience, level, PassRewardType.Claimable, ItemTypeIds.Pack, out var packs)
                ? packs![0].ItemId
                : Pack.DefaultPackId;
        return inventory.TryGetItem(ItemTypeIds.Pack, out var pack, box) ? (Pack)pack : null;
    }

    /// <summary>
    /// Every added item fires an earned event, and currencies fire a second one. IsDefined keeps
    /// out unknown ids, whose ToString would give a bare number instead of a currency name.
    /// </summary>
    private void Report(string actionId, DailyQuestReward reward, Item item)
    {
        signalBus.SafeFire(new ItemEarnedAnalyticsEvent(
            new ItemEarnedAnalyticsEventModel(actionId, item.Slug, ItemEarnedAnalyticsEventModel.SourceType.Path, reward.Amount)));
        if (reward.ItemTypeId == ItemTypeIds.Currencies && Enum.IsDefined((CurrencyType)reward.ItemId))
        {
            signalBus.SafeFire(new EarnVirtualCurrencyAnalyticsEvent(new EarnVirtualCurrencyAnalyticsEventModel(
                actionId, ((CurrencyType)reward.ItemId).ToString(), reward.Amount,
                EarnVirtualCurrencyAnalyticsEventModel.EventSourceType.MorvanePath)));
        }
    }
}
