/*
 * Keeps the shop's offer list in step with the server. Tick requests both lists on a new day or
 * when a retry is due, and the responses update the owned ids and DailyDeals. The daily response
 * also rebuilds ShopItems. Listeners learn of changes through ShopUpdated, which only Tick raises,
 * so nothing is announced before InitializeModule has finished.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Shop;

/// <summary>Determines today's offers from the catalogue, the server's daily deals, and the one-time offers already bought.</summary>
public sealed class ShopStorageModule(
    Storage<ShopItem> offers,
    ShopItemsAvailabilityChecker availability,
    IClientWorker client,
    ISynchronizer synchronizer,
    ISyncedTimeSource time,
    PlayerStates playerStates,
    SignalBus signalBus) : IModule, IShopItemsSource, ITickable
{
    private static readonly TimeSpan RetryDelay = TimeSpan.FromSeconds(30);
    private static readonly TimeSpan ConditionsInterval = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Remembers the result of the last check so that changes can be detected. ShopItems is not
    /// filtered by it.
    /// </summary>
    private readonly HashSet<int> availableConditionalItems = [];
    private HashSet<int> ownedOneTimeBundles = [];
    private ShopItem[] conditionalItems = [];
    /// <summary>
    /// Lies below today's day number, so the first tick requests the lists.
    /// </summary>
    private int requestedDay = -1;
    private DateTimeOffset? retryAt;
    private DateTimeOffset conditionsCheckedAt;
    private bool isUpdateWaitingForMap;

    public event Action? ShopUpdated;

    public IReadOnlyList<ShopItem> ShopItems { get; private set; } = [];

    public IReadOnlyList<int> DailyDeals { get; private set; } = [];

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.ShopStorageModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/SHOP_MODULE";

    /// <summary>A list that has not arrived during start-up counts as empty until the first tick has requested it.</summary>
    public void InitializeModule()
    {
        synchronizer.Synchronize<GetOneTimeShopBundlesResponse>(Method.GetOneTimeShopBundles, message => OnOneTimeBundles(message?.Data));
        synchronizer.Synchronize<GetDailyShopBundlesResponse>(Method.GetDailyShopBundles, message => OnDailyBundles(message?.Data));
        signalBus.Subscribe<MethodMessage<GetOneTimeShopBundlesResponse>>(message => OnOneTimeBundles(message.Data));
        signalBus.Subscribe<MethodMessage<GetDailyShopBundlesResponse>>(message => OnDailyBundles(message.Data));
        signalBus.Subscribe<TransactionCompletedSignal>(OnTransactionCompleted);

        // The server's day may start slightly later than the client's, so the lists are requested a second time.
        signalBus.Subscribe<NewDaySignal>(RetryLater);
        // The offers must be loaded by now, since the conditional ones are collected only here.
        // The first check fills the set, so offers available from the start are not reported as
        // changes.
        conditionalItems = [.. offers.Records.Where(item => item.IsConditional)];
        UpdateConditionalItems();
        Initialized = true;
    }

    public void Tick()
    {
        if (!Initialized)
            return;
        // Comparing with a null retryAt gives false, so without a planned retry only a new day
        // leads to a request.
        if (time.UnixDays > requestedDay || time.Now >= retryAt)
            RequestLists();

        // Duration makes the difference positive, so a clock set back by more than a second
        // triggers a check instead of suspending them until it has caught up.
        var hasChanged = (time.Now - conditionsCheckedAt).Duration() > ConditionsInterval && UpdateConditionalItems();
        // A changed condition is announced in any player state, while a rebuilt list waits until
        // the player is on the map. One event covers both, so the flag is cleared either way.
        if (!hasChanged && !(isUpdateWaitingForMap && playerStates.State == PlayerState.Map))
            return;
        isUpdateWaitingForMap = false;
        ShopUpdated?.Invoke();
    }

    private void RequestLists()
    {
        // Set before any answer arrives, so the following ticks do not send the requests again.
        requestedDay = time.UnixDays;
        // Only a retry that is due is cleared. If a new day causes this request, a retry planned
        // for 30 seconds later remains and brings the second request.
        if (time.Now >= retryAt)
            retryAt = null;
        client.Send(new GetOneTimeShopBundlesRequest());
        client.Send(new GetDailyShopBundlesRequest());
    }

    private void RetryLater() => retryAt = time.Now + RetryDelay;

    /// <summary>
    /// Leaves ShopItems as it is; the rebuild happens in OnDailyBundles, whose request is sent
    /// after this one.
    /// </summary>
    private void OnOneTimeBundles(GetOneTimeShopBundlesResponse? response)
    {
        if (response is { Success: true })
            ownedOneTimeBundles = [.. response.OneTimeShopBundles];
        else
            RetryLater();
    }

    /// <summary>
    /// A missing or failed response keeps the previous deals and plans a retry. The list is rebuilt
    /// even then, so active offers do not depend on the daily deals.
    /// </summary>
    private void OnDailyBundles(GetDailyShopBundlesResponse? response)
    {
        if (response is { Success: true })
            DailyDeals = response.DailyShopBundles;
        else
            RetryLater();

        ShopItems =
        [
            .. offers.Records
                .Where(item => !item.DevBundle && (item.Active || DailyDeals.Contains(item.Id)))
                .Where(item => !(item.PurchasableOnce && ownedOneTimeBundles.Contains(item.Id)))
                .Select(item => item.AsOffer(isDaily: DailyDeals.Contains(item.Id))),
        ];
        isUpdateWaitingForMap = true;
    }

    /// <returns>Whether any offer has appeared or disappeared.</returns>
    private bool UpdateConditionalItems()
    {
        conditionsCheckedAt = time.Now;
        var hasChanged = false;
        foreach (var item in conditionalItems)
        {
            // Add is true only for a new id and Remove only for a present one, so either reports a
            // real change. The |= operator does not short-circuit, so each item is updated.
            hasChanged |= availability.IsShopItemAvailable(item.Availability)
                ? availableConditionalItems.Add(item.Id)
                : availableConditionalItems.Remove(item.Id);
        }

        return hasChanged;
    }

    private void OnTransactionCompleted(TransactionCompletedSignal signal)
    {
        if (!signal.TransactionResult.SuccessfulCompletionResult()
            || !ShopItems.Any(item => item.Id == signal.ItemId && item.PurchasableOnce))
            return;
        // Recorded as well as removed from the list, so a rebuild before the server's next answer
        // does not bring the offer back.
        ownedOneTimeBundles.Add(signal.ItemId);
        ShopItems = [.. ShopItems.Where(item => item.Id != signal.ItemId)];
    }
}
