/*
 * Shows the module's daily contracts as pooled cards, followed by placeholders with the time to
 * the next day. OnInitialize subscribes to the module and adds cards for the contracts it already
 * has; later events add, remove or reassign single cards. A claimed contract takes another way:
 * its card stays until ClaimAnimationFinishedSignal, then it is removed and a new contract is
 * requested. OnClose ends the module subscriptions and returns the cards to the pool.
 */
namespace MorvaneWorld.Contracts;

/// <summary>The daily page: a card for each contract, and a placeholder for each free slot.</summary>
public sealed class DailyContractsSubPanel : SlidingSubPanel, IContainer<UnreadNotification>
{
    /// <summary>
    /// May hold more cards than the module has contracts, since a claimed one stays until its
    /// animation ends.
    /// </summary>
    private readonly List<DailyContractsSlot> cards = [];
    [Inject] private DailyContractsModule module = null!;
    [Inject] private ISyncedTimeSource time = null!;
    [Inject] private SignalBus signalBus = null!;
    private ObjectPool<DailyContractsSlot, QuestProgress> pool = null!;

    public required Template CardTemplate { get; init; }

    public required Transform CardsRoot { get; init; }

    public required IReadOnlyList<TimeLeftLabel> Placeholders { get; init; }

    public IReadOnlyList<DailyContractsSlot> Cards => cards;

    public IReadOnlyList<string> IDs => Keys.Preset.ContractDailyNotifiContainerIds;

    public override void OnInitialize()
    {
        signalBus.Subscribe<ClaimAnimationFinishedSignal>(OnClaimFinished);
        module.OnDailyContractAdd += AddCard;
        module.OnDailyContractRemove += RemoveCard;
        module.OnDailyContractReplace += ReplaceCard;
        foreach (var contract in module.DailyContractProgresses)
            AddCard(contract);
        RefreshPlaceholders();
    }

    public override void OnShow(object? data)
    {
        cards.ForEach(card => card.Refresh());
        signalBus.SafeFire(new RegisterUnreadNotificationContainer(this));
        // The request at midnight has no effect if the server's day starts slightly later.
        if (cards.Count < DailyContractsModule.CONTRACTS_CAP)
            module.SyncDailyContracts();
    }

    public override void OnHide()
    {
        // Also the marks of contracts that ended while the game was closed.
        signalBus.SafeFire(new ReplaceUnreadNotificationsEvent(IDs, []));
        Detach();
    }

    public override void OnClose()
    {
        // Comes first, so that claims still in their animation are finished before the cards go
        // back to the pool.
        Detach();
        module.OnDailyContractAdd -= AddCard;
        module.OnDailyContractRemove -= RemoveCard;
        module.OnDailyContractReplace -= ReplaceCard;
        pool.DespawnAll();
        cards.Clear();
    }

    public void OnUpdate(Branch<UnreadNotification> branch)
    {
        // A contract without a mark gives no match, which hides its sign.
        foreach (var card in cards)
            card.Unread.Object.ActiveSelf = branch.Get(card.HeldQuest!.ContractSlug) is { IsVisible: true };
    }

    /// <summary>Keeps the contract that the player has been asked about. Returns false if there is no question.</summary>
    public bool TryCloseQuestion()
    {
        // The cancel button is active only while a card asks its question. Pressing it runs the
        // same handler as a click.
        var question = cards.Find(card => card.CancelButton.IsActiveAndEnabled);
        question?.CancelButton.Press();
        return question is not null;
    }

    protected override void OnUpdate()
    {
        // Starts after the cards, since earlier placeholders are hidden. With two cards and three
        // placeholders, only index 2 is updated.
        for (var i = cards.Count; i < Placeholders.Count; i++)
            Placeholders[i].Refresh(time.TimeToNewDay);
    }

    private void Construct(Container container) => pool = new(container, new PoolPlan(CardTemplate, Root: CardsRoot));

    private void Detach()
    {
        signalBus.SafeFire(new UnregisterUnreadNotificationContainer(this));
        // Loops over a copy, because ClaimFinished can lead to RemoveCard, which changes the list.
        foreach (var card in cards.ToArray())
        {
            card.Unread.Object.ActiveSelf = false;
            card.ClaimFinished();
        }
    }

    private void AddCard(QuestProgress contract)
    {
        var card = pool.Spawn(contract, CardsRoot);
        // A card from the pool may still have its old position. RefreshPlaceholders then moves the
        // placeholders behind it.
        card.Transform.SetAsLast();
        cards.Add(card);
        RefreshPlaceholders();
    }

    private void RemoveCard(QuestProgress contract)
    {
        if (cards.Find(card => card.HeldQuest == contract) is not { } removed)
            return;
        cards.Remove(removed);
        pool.Despawn(removed);
        RefreshPlaceholders();
    }

    /// <summary>
    /// The same card takes the new contract, so it keeps its position on the page.
    /// </summary>
    private void ReplaceCard(QuestProgress old, QuestProgress contract) => cards.Find(card => card.HeldQuest == old)?.AssignDailyQuest(contract);

    private void OnClaimFinished(ClaimAnimationFinishedSignal finished)
    {
        RemoveCard(finished.QuestProgress);
        // Requested after the card is removed, so the new contract finds a free slot on the page.
        module.SyncDailyContracts();
    }

    private void RefreshPlaceholders()
    {
        foreach (var (index, placeholder) in Placeholders.Index())
        {
            // With two cards and three placeholders, only index 2 is visible. Moving each one to
            // the end in turn keeps their order and puts them behind the cards.
            placeholder.Object.ActiveSelf = index >= cards.Count;
            placeholder.Transform.SetAsLast();
        }
    }
}
