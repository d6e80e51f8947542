/*
 * Brings the currency balances in the inventory into line with the server's answers. The wallet
 * stores no balance itself: each currency is an item, and reads and changes go through the
 * inventory. Answers carry absolute amounts, which SetCurrency turns into an addition or a removal
 * of the difference. The purse then reports the change, and the wallet passes it on as
 * PlayerWalletChangedSignal.
 */
namespace MorvaneWorld.Player;

/// <summary>Provides the currencies among the player's items, and fires a signal about every change.</summary>
public sealed class PlayerWallet : IPlayerWallet
{
    private readonly IClientWorker clientWorker;
    private readonly IPlayerInventory inventory;
    private readonly ISynchronizer synchronizer;
    private readonly IIntStorage<Currency> currencies;
    private readonly SignalBus signalBus;

    public PlayerWallet(
        IClientWorker clientWorker,
        IPlayerInventory inventory,
        PlayerStorage<CurrencyItem> purse,
        ISynchronizer synchronizer,
        IIntStorage<Currency> currencies,
        SignalBus signalBus)
    {
        this.clientWorker = clientWorker;
        this.inventory = inventory;
        this.synchronizer = synchronizer;
        this.currencies = currencies;
        this.signalBus = signalBus;
        // The purse raises Updated for each stack that changes, so one answer that alters three
        // currencies can fire three signals.
        purse.Updated += () => signalBus.SafeFire(new PlayerWalletChangedSignal());
        signalBus.Subscribe<MethodMessage<GetPlayerInfoResponse>>(OnPlayerInfo);
        signalBus.Subscribe<MethodMessage<AddGoldResponse>>(OnGoldAdded);
        signalBus.Subscribe<MethodMessage<GetFriendsResponse>>(answer => Apply(answer.Data.PlayerStateChanges));
        signalBus.Subscribe<MethodMessage<GetFriendsNotificationsResponse>>(answer =>
        {
            // The changes count only if the answer reports success.
            if (answer.Data.Result)
                Apply(answer.Data.PlayerStateChanges);
        });
    }

    public int GetCurrencyAmount(Currency currency) => inventory.GetItemAmount(currency.ItemTypeID, currency.ItemID);

    public void SubtractCurrency(Currency currency, int value)
    {
        // At a balance of 0 the purse has no stack that could change and raise Updated, so the
        // signal is fired here for listeners that wait for it.
        if (GetCurrencyAmount(currency) == 0)
            signalBus.SafeFire(new PlayerWalletChangedSignal());
        inventory.RemoveItem(currency.ItemTypeID, currency.ItemID, value);
    }

    public bool TryAddCurrency(Currency currency, int value) => inventory.TryAddItem(currency.ItemTypeID, currency.ItemID, value, out _);

    public void SetCurrency(Currency currency, int amount)
    {
        // With 100 held, an amount of 130 adds 30 and an amount of 80 subtracts 20. An equal
        // amount does nothing, so receiving the same balance again causes no change.
        var difference = amount - GetCurrencyAmount(currency);
        if (difference > 0)
            TryAddCurrency(currency, difference);
        else if (difference < 0)
            SubtractCurrency(currency, -difference);
    }

    public void RequestWalletRefresh() => clientWorker.Send(new GetPlayerInfoRequest());

    public void Initialize() => synchronizer.Synchronize<GetPlayerInfoResponse>(Method.GetPlayerInfo, answer =>
    {
        // Without an answer, the balances stay as they are.
        if (answer is not null)
            OnPlayerInfo(answer);
    });

    private void OnPlayerInfo(MethodMessage<GetPlayerInfoResponse> answer)
    {
        if (answer.Data.Success)
            Apply(answer.Data.PlayerStateChanges);
    }

    private void OnGoldAdded(MethodMessage<AddGoldResponse> answer)
    {
        // Param is treated as the new total and not as the gain: with 50 held and a Param of 70,
        // 20 is added.
        if (answer.Data.Result && currencies.TryGetValue((int)CurrencyType.SoftCurrency, out var gold))
            SetCurrency(gold, answer.Data.Param);
    }

    private void Apply(IEnumerable<PlayerStateChange> changes)
    {
        foreach (var change in changes)
        {
            // A currency id missing from the storage is skipped, and the remaining changes are
            // still applied.
            if (currencies.TryGetValue(change.CurrencyTypeID, out var currency))
                SetCurrency(currency, change.Amount);
        }
    }
}
