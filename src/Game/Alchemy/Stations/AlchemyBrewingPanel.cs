/*
 * Shows a slot for each of the player's brewing stations and keeps the slots in step with station
 * signals. Load creates them through UpdateBrewers, which later updates existing slots and spawns
 * only those for new slot ids. Unload returns them all to the pool. Visit also offers the
 * introduction until its key has been saved.
 */
using MorvaneWorld.Onboarding;
using MorvaneWorld.Player;

namespace MorvaneWorld.Alchemy;

/// <summary>The first tab of the workshop: one slot per station, and the way to the recipe book.</summary>
public sealed class AlchemyBrewingPanel : AlchemyTabPanel
{
    public const string FtuxSeenKey = "WasAlchemyFtuxSeenByPlayer";
    /// <summary>
    /// Holds only slots currently taken from the pool, keyed by slot id. It is empty while the
    /// panel is unloaded.
    /// </summary>
    private readonly Dictionary<int, BrewerSlot> slots = [];
    [Inject] private IPlayerInventory inventory = null!;
    [Inject] private IPersistentDataController dataController = null!;
    [Inject] private RetrofittingLegacyBrewers legacyBrewers = null!;
    private ObjectPool<BrewerSlot, BrewerInstance> pool = null!;

    public required Template SlotTemplate { get; init; }

    public required Transform BrewersRoot { get; init; }

    public required Button RecipesButton { get; init; }

    /// <summary>By slot id.</summary>
    public IReadOnlyDictionary<int, BrewerSlot> Slots => slots;

    public override void OnInitialize()
    {
        Own(SignalBus.Subscribe<CanCraftAnythingUpdatedSignal>(UpdateBrewers));
        Own(SignalBus.Subscribe<PlayerBrewersSynchronized>(UpdateBrewers));
        Own(SignalBus.Subscribe<BrewerInstanceUpdatedSignal>(signal =>
        {
            // This signal carries a status, which lets the slot play a craft or claim transition.
            // It is ignored if either the slot or the station is absent.
            if (slots.TryGetValue(signal.SlotId, out var slot) && inventory.Brewers.TryGetValue(signal.SlotId, out var station))
                slot.UpdateBrewer(station, signal.BrewerStatus);
        }));
        RecipesButton.OnClick(() => SignalBus.SafeFire(ToggleRecipesSignal.Book));
    }

    public override void Visit()
    {
        base.Visit();
        if (dataController.HasKey(FtuxSeenKey))
            return;
        // The key is saved by the callback, not here, so the introduction is offered again on
        // later visits until that callback has run.
        SignalBus.SafeFire(new ShowWindow(
            new FtuxOnboardingWindowData(FtuxType.Alchemy, () => dataController.SaveKey(FtuxSeenKey, 1), ShouldPlayWelcomeSound: true)));
    }

    protected override void Load()
    {
        UpdateBrewers();
        legacyBrewers.TryClaim();
    }

    protected override void Unload()
    {
        // Both steps belong together: a slot left in the dictionary would be updated after its
        // return to the pool, and no new one would be spawned for its id.
        pool.DespawnAll();
        slots.Clear();
    }

    protected override void ShowUnreadMarks()
    {
        foreach (var slot in slots.Values)
            slot.UnreadIcon.ActiveSelf = IsUnread(slot.ID);
    }

    private void Construct(Container container, AlchemySlotSettings settings)
    {
        pool = new ObjectPool<BrewerSlot, BrewerInstance>(container, new PoolPlan(SlotTemplate, settings.BrewerSlotsPool, Root: Transform));
    }

    private void UpdateBrewers()
    {
        // Signals also arrive while the tab is hidden and must not spawn slots then. Load
        // therefore needs IsShown to be true already.
        if (!IsShown)
            return;
        foreach (var (slotId, station) in inventory.Brewers.GetAll())
        {
            if (slots.TryGetValue(slotId, out var slot))
                slot.UpdateBrewer(station, BrewerStatus.Default);
            else
                slots.Add(slotId, pool.Spawn(station, BrewersRoot));
        }
    }
}
