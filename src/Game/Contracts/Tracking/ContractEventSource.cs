/*
 * Turns game signals and server responses into contract events for the trackers. The constructor
 * listens for the weather and the start of the game; Start then takes the baselines for distance,
 * skills and potion and subscribes to the rest. The handlers keep what later events need, such as
 * the bombs thrown since the last preparation, and pass each event to Report. Report publishes it
 * as ContractEventOccurred, which QuestProgress counts.
 */
using MorvaneWorld.Encounter;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Protocol.Contracts;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Contracts;

/// <summary>The player did something that the server has counted towards contracts.</summary>
public sealed record ContractEventOccurred(ContractEvent ContractEvent);

/// <summary>
/// Converts the game's signals to contract events. It waits for the server's response wherever there is one, so a refused bomb or a walk
/// that is not reported yet counts on neither side.
/// </summary>
public sealed class ContractEventSource
{
    private const string SensesPotionKey = "last_senses_potion", SensesPotionDayKey = "last_senses_potion_day";

    private readonly IFactDatabaseModule facts;
    private readonly IPlayerSkills skills;
    private readonly IPlayerModifiers modifiers;
    private readonly IPlayerInventory inventory;
    private readonly IPersistentDataController preferences;
    private readonly ISyncedTimeSource time;
    private readonly SignalBus signalBus;
    /// <summary>
    /// Ids of the skills that were owned at the start or have been reported since.
    /// </summary>
    private readonly HashSet<int> knownSkills = [];
    private CombatPreparationCompletedSignal? preparation;
    private List<int> thrown = [];
    /// <summary>
    /// The potion of the latest detection attempt. It counts as used once the server confirms it in
    /// OnSensesUsed.
    /// </summary>
    private int? offeredSensesPotion;
    private int? sensesPotion;
    private Daylight light;
    /// <summary>
    /// The total walked distance at the last report, from which OnWalked works out the next step.
    /// </summary>
    private int distance;

    public ContractEventSource(
        PlayerData player,
        IFactDatabaseModule facts,
        IPlayerSkills skills,
        IPlayerModifiers modifiers,
        IPlayerInventory inventory,
        IPersistentDataController preferences,
        ISyncedTimeSource time,
        SignalBus signalBus)
    {
        this.facts = facts;
        this.skills = skills;
        this.modifiers = modifiers;
        this.inventory = inventory;
        this.preferences = preferences;
        this.time = time;
        this.signalBus = signalBus;
        // Subscribed before the game starts, so that the first fight already has the right light.
        signalBus.Subscribe<UpdateMapWeatherSignal>(weather => light = ToDaylight(weather.TimeOfDay));
        signalBus.Subscribe<OnGameStarted>(() => Start(player));
    }

    private static Daylight ToDaylight(TimeOfDay time) => time switch
    {
        TimeOfDay.Sunrise => Daylight.Dawn,
        TimeOfDay.Day => Daylight.Day,
        TimeOfDay.Sunset => Daylight.Dusk,
        TimeOfDay.Night => Daylight.Night,
        _ => default,
    };

    private void Start(PlayerData player)
    {
        distance = player.WalkedDistanceStat;
        // A potion counts for the day on which it was used. After a restart on the same day it is
        // restored; on another day it stays null.
        if (preferences.GetInt(SensesPotionDayKey) == time.UnixDays)
            sensesPotion = preferences.GetInt(SensesPotionKey);
        // Skills owned from the start are recorded without a report, or the first change would
        // report them all as new.
        knownSkills.UnionWith(skills.GetOwnedSkills().Select(skill => skill.Id));
        // Trackers are created before the player's level is known.
        Report(new LevelReached(player.GetLevel()));
        player.PlayerLevelUp += level => Report(new LevelReached(level));

        signalBus.Subscribe<SkillUnlocked>(OnSkillsChanged);
        signalBus.Subscribe<PlayerSkillsSynchronizedSignal>(OnSkillsChanged);
        signalBus.Subscribe<ItemCraftedSignal>(crafted => Report(new ItemCrafted(crafted.Item.GetItemType(), crafted.Item.Id)));
        signalBus.Subscribe<QuestCompletedSignal>(completed => Report(new QuestCompleted(completed.Quest.Id)));
        signalBus.Subscribe<CombatPreparationCompletedSignal>(completed => preparation = completed);
        signalBus.Subscribe<TryDetectMonstersSignal>(detect => offeredSensesPotion = detect.UsedPotion.Id);
        signalBus.Subscribe<MapFightFinished>(fight => OnFight(fight.IsWin, [fight.CombatDetails], fight.Loot));
        signalBus.Subscribe<NestFightFinished>(nest => OnFight(nest.Win, nest.CombatDetailsStack, nest.Loot));
        On<GatherHerbResponse>(herb => herb.Success, herb => Report(new HerbGathered(herb.Loot)));
        // A successful response without a reward does not count as a cleared nest.
        On<EndNestCombatResponse>(nest => nest is { Success: true, RewardValue: > 0 }, _ => Report(new NestCleared()));
        On<PrepareToCombatResponse>(response => response.Result, _ => OnPrepared());
        On<ThrowBombResponse>(response => response.Result, response => OnBombThrown(response.Param));
        On<UseSensesResponse>(response => response.Success, _ => OnSensesUsed());
        On<DistanceTraveledResponse>(response => response.Result, response => OnWalked(response.Param));
    }

    private void On<T>(Func<T, bool> succeeded, Action<T> handle)
        where T : IMethodMessageResponse => signalBus.Subscribe<MethodMessage<T>>(message =>
    {
        // Responses that fail the given test are dropped, so the handlers see confirmed actions
        // only.
        if (succeeded(message.Data))
            handle(message.Data);
    });

    /// <summary>Skills gained with a level have no signals of their own.</summary>
    private void OnSkillsChanged()
    {
        // Add returns true just for a new id, so a skill is reported once even if both signals
        // arrive. With 1 and 2 known and 1, 2 and 3 owned, it reports 3.
        foreach (var skill in skills.GetOwnedSkills().Where(skill => knownSkills.Add(skill.Id)))
            Report(new SkillAcquired(skill.Id));
    }

    private void OnPrepared()
    {
        // Must precede Items, so that the new fight starts without bombs. Items passes the list
        // itself on, so a new list leaves the one given to earlier events unchanged.
        thrown = [];
        Report(new FightPrepared(Items(), SwordId));
    }

    private void OnBombThrown(int bomb)
    {
        thrown.Add(bomb);
        Report(new BombThrown(bomb));
    }

    private void OnSensesUsed()
    {
        // The assignment comes before the test: if no potion was offered, the previous one is
        // cleared and no longer counts in later fights.
        if ((sensesPotion = offeredSensesPotion) is not { } potion)
            return;
        preferences.SaveKey(SensesPotionKey, potion);
        preferences.SaveKey(SensesPotionDayKey, time.UnixDays);
        preferences.SaveData(force: true);
        Report(new SensesUsed(potion));
    }

    private void OnWalked(int total)
    {
        // The server sends a running total, so the step is the difference: 5350 after 5200 reports
        // 150.
        Report(new DistanceWalked(total - distance));
        distance = total;
    }

    private int SwordId => inventory.EquippedSword?.Id ?? -1;

    private void OnFight(bool won, IEnumerable<CombatDetails> details, IReadOnlyList<int> loot)
    {
        // A map fight gives one foe, a nest one for each of its fights.
        List<Foe> foes = [.. details.Select(fight => new Foe(fight.EnemyId, fight.Details))];
        var swordType = inventory.EquippedSword?.SwordType ?? SwordType.Unspecified;
        Report(new FightFinished(won, foes, loot, SwordId, swordType, light, Items()));
    }

    /// <summary>
    /// Before the first completed preparation the list of prepared bombs is empty.
    /// </summary>
    private FightItems Items() =>
        new(preparation?.ServerIdBombs ?? [], Active(ItemTypeIds.Potions), Active(ItemTypeIds.Oils), thrown, sensesPotion);

    /// <summary>The same as the server's.</summary>
    private List<int> Active(ItemTypeIds kind) =>
        [.. modifiers.KnownToServer.Where(modifier => modifier.UsedItemTypeId == kind).Select(modifier => modifier.UsedItemId)];

    private void Report(ContractEvent contractEvent)
    {
        // Until the tutorial is finished nothing is published, but the handlers still update their
        // state. Distance walked by then is therefore not added to a later report.
        if (facts.GetFact(FactDatabaseKeys.TUTORIAL_FINISHED) == 1)
            signalBus.SafeFire(new ContractEventOccurred(contractEvent));
    }
}
