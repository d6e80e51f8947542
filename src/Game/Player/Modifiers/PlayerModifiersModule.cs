/*
 * Keeps two lists of temporary modifiers and merges them into the one that the game sees. Server
 * messages change the list of the player's own modifiers, while a locally used item goes into
 * LocalModifiers, which stores it on the device. Both ways end in Merge, which drops what has
 * expired and lets lent modifiers hide the own ones they replace; RaiseUpdated then also publishes
 * the result as a signal. InitializeModule has to run first, because it subscribes to the server's
 * messages, and Tick only acts once the settings have loaded. Effects are read from the merged
 * list through the catalogue.
 */
using MorvaneWorld.Analytics;

namespace MorvaneWorld.Player;

/// <param name="Modifiers">All active modifiers.</param>
public sealed record PlayerModifiersUpdated(IReadOnlyList<ExpiringPlayerModifier> Modifiers);

/// <summary>Fired when the server has ended the modifier with this id.</summary>
public sealed record PlayerModifierRemoved(int Value) : SimpleSignal<int>(Value);

/// <summary>
/// Temporary effects on the player, such as potions, oils and scrolls. They expire by the server's time. Those of items that a quest lent
/// hide those that they replace, but the server does not know them: it goes on with its own.
/// </summary>
public sealed class PlayerModifiersModule(
    IClientWorker clientWorker,
    ISynchronizer synchronizer,
    ISyncedTimeSource time,
    IPlayerInventory inventory,
    IIntStorage<SummoningScroll> scrolls,
    IIntStorage<PlayerModifier> catalogue,
    LocalModifiers localModifiers,
    UnifiedLinkFactory links,
    SignalBus signalBus) : IPlayerModifiers, IModule, ITickable
{
    /// <summary>
    /// The player's own modifiers as the server knows them, including those that a lent item hides
    /// at the moment. Merge removes the expired ones.
    /// </summary>
    private readonly List<ExpiringPlayerModifier> sent = [];
    /// <summary>
    /// The merged result. Merge assigns a new list instead of editing this one, so a list that went
    /// out with a signal does not change afterwards.
    /// </summary>
    private List<ExpiringPlayerModifier> modifiers = [];
    private UnifiedAddressableLink<PlayerModifiersSettings>? settingsLink;

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.ExpiringEffectModulePriority;

    public bool Interruptable => true;

    public string InitializationText => "UI/MODULES/GUI_MODULE";

    public IReadOnlyList<ExpiringPlayerModifier> Modifiers => modifiers;

    public IReadOnlyList<ExpiringPlayerModifier> KnownToServer => sent;

    public PlayerModifiersSettings? ModifiersSettings { get; private set; }

    public void InitializeModule()
    {
        // The subscriptions come before the settings are loaded, so that messages which arrive
        // during the loading are not missed.
        signalBus.Subscribe<MethodMessage<GetPlayerModifiersResponse>>(answer =>
        {
            if (answer.Data.Success)
                Replace(answer.Data.Modifiers);
        });
        signalBus.Subscribe<MethodMessage<UseItemResponse>>(answer => OnItemUsed(answer.Data, isLocal: false));
        signalBus.Subscribe<MethodMessage<SummonLocalMonstersResponse>>(OnMonstersSummoned);
        signalBus.Subscribe<MethodMessage<AddPlayerModifierResponse>>(OnAdded);
        signalBus.Subscribe<MethodMessage<RemovePlayerModifierResponse>>(OnRemoved);
        // Created once and reused if the module is initialised again.
        settingsLink ??= links.Create<PlayerModifiersSettings>(this, PlayerModifiersSettings.Address);
        settingsLink.LoadAsset(settings =>
        {
            // Both are set before the synchronisation, so whoever reacts to the first update after
            // loading finds the settings in place.
            ModifiersSettings = settings;
            Initialized = true;
            // The server may omit an empty list.
            synchronizer.Synchronize<GetPlayerModifiersResponse>(
                Method.GetPlayerModifiers, answer => Replace(answer?.Data.Modifiers ?? []));
        });
    }

    public void Tick()
    {
        // The own list is checked too, because an expired modifier there may be hidden and so
        // absent from the merged one. RaiseUpdated removes what has expired from both, so one
        // expiry causes one update and not one per tick.
        if (Initialized && (modifiers.Count > 0 && modifiers.Exists(HasExpired) || sent.Count > 0 && sent.Exists(HasExpired)))
            RaiseUpdated();
    }

    public List<CombatEffect> GetActiveEffects() => [.. ActiveEffects().SelectMany(active => active.Effects)];

    /// <summary>Returns the active effects by the type of item that caused them.</summary>
    public Dictionary<ItemTypeIds, List<CombatEffect>> GetActiveEffectsForItemTypeIds() => ActiveEffects()
        .GroupBy(active => active.Modifier.UsedItemTypeId)
        .ToDictionary(group => group.Key, group => group.SelectMany(active => active.Effects).ToList());

    public void UseConsumable(TimedItem item, bool localItemEffect)
    {
        // Input stays blocked until OnItemUsed releases it, which for a server request is when the
        // answer arrives.
        signalBus.SafeFire(new BlockInput(this));
        if (!localItemEffect)
        {
            clientWorker.Send(new UseItemRequest((int)item.GetItemType(), item.Id));
            return;
        }

        // A local use makes up the answer that the server would have given, so both kinds share
        // OnItemUsed. At second 1000, an item that lasts 600 gets the end time 1600.
        var answer = new UseItemResponse
        {
            Success = true,
            ItemTypeId = item.GetItemType(),
            ItemId = item.Id,
            EndTime = (int)time.LinuxSeconds + item.Duration,
        };
        OnItemUsed(answer, isLocal: true);
    }

    /// <summary>
    /// A negative id marks an item without a modifier, which can never be active. The comparison is
    /// by modifier and not by item, so two items with the same modifier count as one.
    /// </summary>
    public bool IsConsumableActive(TimedItem item) =>
        item.PlayerModifier.Id >= 0 && modifiers.Exists(modifier => modifier.Id == item.PlayerModifier.Id);

    /// <summary>
    /// An active oil with the same modifier id does not count as replaced, since using it again
    /// only renews it. The active modifier remembers the item it came from, and that id leads back
    /// to the oil.
    /// </summary>
    public Oil? FindReplacedOil(TimedItem item) =>
        item is Oil
        && modifiers.Find(active => active.UsedItemTypeId == ItemTypeIds.Oils && active.Id != item.PlayerModifier.Id) is { } replaced
        && inventory.TryGetItem(ItemTypeIds.Oils, out var oil, replaced.UsedItemId)
            ? oil as Oil
            : null;

    private IEnumerable<(ExpiringPlayerModifier Modifier, IReadOnlyList<CombatEffect> Effects)> ActiveEffects()
    {
        foreach (var modifier in modifiers)
        {
            // Expiry is checked here as well, because the merged list is only cleaned at the next
            // tick or change. Modifiers that the catalogue lacks contribute no effects.
            if (!HasExpired(modifier) && catalogue.TryGetValue(modifier.Id, out var record))
                yield return (modifier, record.Effects);
        }
    }

    /// <summary>
    /// An end below 1 means that the modifier has no time limit. The end itself still counts as
    /// active: with an end of 1600, it has not expired at 1600 but has at 1601.
    /// </summary>
    private bool HasExpired(ExpiringPlayerModifier modifier) =>
        modifier.ExpireTimestamp >= 1 && modifier.ExpireTimestamp < time.LinuxSeconds;

    private void OnItemUsed(UseItemResponse answer, bool isLocal)
    {
        // Comes before all checks, because a refused use must release the input too.
        signalBus.SafeFire(new UnblockInput(this));
        // Summoning scrolls are not among these types. Their modifier comes from
        // OnMonstersSummoned.
        if (!answer.Success
            || answer.ItemTypeId is not (ItemTypeIds.Potions or ItemTypeIds.Oils or ItemTypeIds.Consumables)
            || !inventory.TryGetItem(answer.ItemTypeId, out var item, answer.ItemId)
            || item is not TimedItem { PlayerModifier.Id: >= 0 } timed)
        {
            return;
        }

        signalBus.SafeFire(new UniversalEvent(
            EventNames.BoosterUsed, StringMap: new Dictionary<string, string> { ["scroll"] = timed.PlayerModifier.Slug }, FireBaseOnly: true));
        // The answer holds only the end, so the start is counted back from it: an end of 1600 and
        // a duration of 600 give 1000.
        var added = new ExpiringPlayerModifier
        {
            Id = timed.PlayerModifier.Id,
            StartTimestamp = answer.EndTime - timed.Duration,
            ExpireTimestamp = answer.EndTime,
            UsedItemTypeId = answer.ItemTypeId,
            UsedItemId = item.Id,
        };
        Add(added, isLocal);
    }

    private void OnMonstersSummoned(MethodMessage<SummonLocalMonstersResponse> answer)
    {
        if (!answer.Data.Result)
            return;
        // One monster called by a scroll is enough, as only the scroll's id and the start time are
        // taken from it.
        var called = answer.Data.LocalMonstersEntities.FirstOrDefault(entity => entity.SummoningItemType == ItemTypeIds.SummoningScroll);
        // The scroll at the end of the prologue has no duration: the player did not use it, so a timer on the map would puzzle them.
        if (called is null || !scrolls.TryGetValue(called.SummoningItemId, out var scroll) || scroll.Duration == 0)
            return;
        // Here the start is known and the end is derived, the reverse of OnItemUsed: a start of
        // 1000 and a duration of 300 give 1300.
        Add(new ExpiringPlayerModifier
        {
            Id = scroll.PlayerModifier.Id,
            StartTimestamp = called.StartTime,
            ExpireTimestamp = called.StartTime + scroll.Duration,
            UsedItemTypeId = ItemTypeIds.SummoningScroll,
            UsedItemId = scroll.Id,
        });
    }

    private void OnAdded(MethodMessage<AddPlayerModifierResponse> answer)
    {
        if (answer.Data.Success)
            Add(answer.Data.Modifier);
    }

    private void OnRemoved(MethodMessage<RemovePlayerModifierResponse> answer)
    {
        if (!answer.Data.Success)
            return;
        // Has to be read before Merge rebuilds the list. If the ended modifier was an own oil
        // hidden by a different lent one, the player did not see it, and no signal is fired.
        var wasActive = modifiers.Exists(IsRemoved);
        // Also one that is hidden by a lent item. Otherwise it would return afterwards.
        sent.RemoveAll(IsRemoved);
        localModifiers.Remove(IsRemoved);
        Merge();
        if (wasActive)
            signalBus.SafeFire(new PlayerModifierRemoved(answer.Data.ModifierId));

        bool IsRemoved(ExpiringPlayerModifier modifier) => modifier.Id == answer.Data.ModifierId;
    }

    /// <summary>
    /// A lent modifier leaves the server's list alone, so the own one returns when it ends. If an
    /// own potion lasts until 2000 and a lent one with the same id until 1600, the lent one shows
    /// up to 1600 and the own one after that. A modifier from the server replaces both kinds.
    /// </summary>
    private void Add(ExpiringPlayerModifier added, bool isLocal = false)
    {
        localModifiers.Remove(modifier => Replaces(added, modifier));
        if (isLocal)
            localModifiers.Add(added);
        else
        {
            sent.RemoveAll(modifier => Replaces(added, modifier));
            sent.Add(added);
        }

        RaiseUpdated();
    }

    /// <summary>Only one oil can be active, and one modifier per id of every other type.</summary>
    private static bool Replaces(ExpiringPlayerModifier added, ExpiringPlayerModifier modifier) => added.UsedItemTypeId == ItemTypeIds.Oils
        ? modifier.UsedItemTypeId == ItemTypeIds.Oils
        : modifier.Id == added.Id;

    /// <summary>
    /// Takes the server's complete list in place of the old one. Lent modifiers are kept and merged
    /// in again.
    /// </summary>
    private void Replace(IEnumerable<ExpiringPlayerModifier> all)
    {
        sent.Clear();
        sent.AddRange(all);
        RaiseUpdated();
    }

    private void RaiseUpdated()
    {
        Merge();
        signalBus.SafeFire(new PlayerModifiersUpdated(modifiers));
    }

    private void Merge()
    {
        // Only the server's list is pruned for good. This has to come before the merge below,
        // which does not test own modifiers for expiry.
        sent.RemoveAll(HasExpired);
        // The others stay stored until they are replaced. The clock may have been wrong, now or when they were used.
        var lent = localModifiers.All.Where(modifier => modifier.StartTimestamp <= time.LinuxSeconds && !HasExpired(modifier)).ToList();
        // Hidden modifiers are left out of the result only and stay in the server's list. Lent
        // ones come last.
        modifiers = [.. sent.Where(own => !lent.Exists(other => Replaces(other, own))), .. lent];
    }
}
