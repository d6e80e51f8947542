/*
 * Plays the part of the store service and its controller. Initialize leads to Open, which loads
 * prices and saved orders, while InitiatePurchase shows a dialog whose result Answer carries out.
 * Both share the ledger, where an order remains until ConfirmPendingPurchase removes it by
 * receipt. Network work is started through Run, which turns expected failures into calls to the
 * listener.
 */
using System.Globalization;
using System.Net.Http.Json;
using System.Text.Json;

namespace MorvaneWorld.Shop;

/// <summary>
/// A simulated store that takes no money. The server signs its receipts. Unconfirmed orders are kept in a file per player, written before
/// the game is notified, and delivered again at every start until they are confirmed.
/// </summary>
public sealed class PretendStore(
    Uri address, PretendStoreDialog dialog, IPlayerIdentity player, DataFolder folder, RecordFiles files)
    : IStorePurchasing, IStoreController, IDisposable
{
    /// <summary>The ISO code that is reserved for testing.</summary>
    private const string CurrencyCode = "XTS";

    private readonly HttpClient http = DirectConnection.NewHttpClient(TimeSpan.FromSeconds(10));
    /// <summary>
    /// Cancels running requests on Dispose and also tells Run that a failure needs no report.
    /// </summary>
    private readonly CancellationTokenSource disposal = new();
    private readonly Dictionary<string, ProductMetadata> metadata = [];
    /// <summary>
    /// Assigned by Initialize, which must therefore come before any purchase.
    /// </summary>
    private IStoreListener listener = null!;
    private Ledger ledger = new([]);
    private string ledgerPath = "";

    /// <summary>
    /// Evaluated for each request, so a sign-in between two requests changes the key that is sent.
    /// </summary>
    private string PlayerKey => player.GetAccountId() ?? player.GetDeviceId();

    public static ProductMetadata Describe(string title, int hundredths)
    {
        var price = hundredths / 100m;
        // The invariant culture guarantees a point to replace with the translated separator: 499
        // hundredths become 4.99 and then, with a comma as separator, "4,99".
        var number = price.ToString("0.00", CultureInfo.InvariantCulture).Replace(".", Texts.Translate("COMMON/MEASURE/SEPARATOR"));
        return new(LocalizationHelper.ReplaceTag(Texts.Translate("UI/STORE/PRICE"), 0, number), title, CurrencyCode, price);
    }

    public void Initialize(IStoreListener storeListener, IReadOnlyList<ProductDefinition> products)
    {
        listener = storeListener;
        Run(() => Open(products), () => listener.OnInitializeFailed(InitializationFailureReason.PurchasingUnavailable));
    }

    public ProductMetadata? FindMetadata(string productId) => metadata.GetValueOrDefault(productId);

    public void InitiatePurchase(string productId)
    {
        if (FindMetadata(productId) is not { } product)
        {
            listener.OnPurchaseFailed(productId, PurchaseFailureReason.ProductUnavailable);
        }
        else if (ledger.Orders.Any(order => order.ProductId == productId))
        {
            // The ledger holds one order per product. A second purchase would make Record replace
            // the unconfirmed order and lose its receipt.
            listener.OnPurchaseFailed(productId, PurchaseFailureReason.ExistingPurchasePending);
        }
        else
        {
            listener.OnDialogToggled(true);
            dialog.Ask(product, answer =>
            {
                // Reported before the answer is processed, so the dialog counts as closed even if
                // the request then fails.
                listener.OnDialogToggled(false);
                Run(() => Answer(productId, answer), () => listener.OnPurchaseFailed(productId, PurchaseFailureReason.PurchasingUnavailable));
            });
        }
    }

    /// <summary>
    /// Orders whose payment is pending have a null receipt, so no confirmation removes them.
    /// </summary>
    public void ConfirmPendingPurchase(string receipt) => Guard.Run(
        () => Save(ledger with { Orders = [.. ledger.Orders.Where(order => order.Receipt != receipt)] }), "confirming a store purchase");

    public void Dispose()
    {
        // Cancelled before anything is disposed, so that interrupted work finds the cancellation
        // in Run and ends without calling the listener.
        disposal.Cancel();
        disposal.Dispose();
        http.Dispose();
    }

    private async Task Open(IReadOnlyList<ProductDefinition> products)
    {
        var listing = JsonSerializer.Deserialize<Listing>(await Post(new Uri($"{address}/products"), new(PlayerKey)), JsonSerializerOptions.Web);
        if (listing?.Prices is null)
            throw new JsonException("The store lists no prices.");

        // The player's number does not change when a guest signs in, unlike the secret id.
        ledgerPath = folder.File($"pretend_store_{listing.Customer}.json");
        // Deserialization can leave Orders null despite its declared type. Such a ledger is
        // rejected and the one in memory is kept.
        ledger = files.Deserialize<Ledger>(ledgerPath) is { Orders: not null } saved ? saved : ledger;
        if (ledger.FailsNextStart)
        {
            // The flag is cleared and saved before the failure is reported, so only one start
            // fails.
            Save(ledger with { FailsNextStart = false });
            listener.OnInitializeFailed(InitializationFailureReason.AppNotKnown);
            return;
        }

        // Only products that are both requested and priced get metadata. InitiatePurchase refuses
        // the others as unavailable.
        foreach (var id in products.Select(product => product.Id).Where(listing.Prices.ContainsKey))
            metadata[id] = Describe(Texts.Translate("UI/STORE/PRODUCTS/" + id.ToUpperInvariant()), listing.Prices[id]);
        if (metadata.Count == 0)
        {
            listener.OnInitializeFailed(InitializationFailureReason.NoProductsAvailable);
            return;
        }

        // Completes pending payments by fetching their receipts, which is why the delivery loop
        // below can rely on a receipt being present. Each one is saved as it arrives, so a later
        // failure does not lose it.
        foreach (var unpaid in ledger.Orders.Where(order => order.Receipt is null).ToArray())
            Record(unpaid with { Receipt = await Post(address, new(PlayerKey, unpaid.ProductId)) });
        // Must come before the deliveries, since the listener needs its controller to confirm
        // them.
        listener.OnInitialized(this);
        // The listener may confirm an order during the loop. That is harmless to the iteration,
        // because Save replaces the ledger and leaves this list unchanged.
        foreach (var order in ledger.Orders)
            listener.ProcessPurchase(new(order.ProductId, order.Receipt!));
    }

    private async Task Answer(string productId, PretendStoreAnswer answer)
    {
        switch (answer)
        {
            case PretendStoreAnswer.Accept or PretendStoreAnswer.LeavePending:
                var isPending = answer == PretendStoreAnswer.LeavePending;
                var receipt = await Post(address, new(PlayerKey, productId, isPending));
                // LeavePending delivers a receipt now but records null, so confirming it removes
                // nothing. The next start requests another receipt, without the pending mark, and
                // delivers that. The order must be recorded before ProcessPurchase, because a
                // confirmation inside that call has to find it.
                Record(new(productId, isPending ? null : receipt));
                listener.ProcessPurchase(new(productId, receipt));
                break;
            case PretendStoreAnswer.DoNotAnswer:
                // The listener hears nothing, so its caller goes on waiting. The order is
                // completed at the next start.
                Record(new(productId, null));
                break;
            case PretendStoreAnswer.Decline:
                listener.OnPurchaseFailed(productId, PurchaseFailureReason.PaymentDeclined);
                break;
            default:
                // The flag affects only the next Open. The current purchase ends as cancelled,
                // like any other remaining answer.
                if (answer == PretendStoreAnswer.FailNextStart)
                    Save(ledger with { FailsNextStart = true });
                listener.OnPurchaseFailed(productId, PurchaseFailureReason.UserCancelled);
                break;
        }
    }

    /// <summary>
    /// Serves both new orders and completed ones. With [A: null, B: r1], recording A with r2 gives
    /// [B: r1, A: r2].
    /// </summary>
    private void Record(Order order) =>
        Save(ledger with { Orders = [.. ledger.Orders.Where(other => other.ProductId != order.ProductId), order] });

    /// <summary>Changes the ledger in memory only after the file has been written.</summary>
    private void Save(Ledger changed)
    {
        files.Serialize(changed, ledgerPath);
        ledger = changed;
    }

    private async Task<string> Post(Uri to, Form form)
    {
        // Reading Token after Dispose throws ObjectDisposedException, which Run handles.
        var token = disposal.Token;
        using var response = await http.PostAsJsonAsync(to, form, token);
        var text = await response.EnsureSuccessStatusCode().Content.ReadAsStringAsync(token);
        // Catches a cancellation that comes after the text has been read, so the caller does not
        // record or deliver anything after Dispose.
        token.ThrowIfCancellationRequested();
        return text;
    }

    /// <summary>
    /// Returns to the caller at the first incomplete await, so results arrive only through the
    /// listener. Exceptions outside the listed types are not caught here.
    /// </summary>
    private async void Run(Func<Task> work, Action onFailure)
    {
        try
        {
            await work();
        }
        catch (Exception exception) when (exception is HttpRequestException or OperationCanceledException or JsonException
            or IOException or UnauthorizedAccessException or ObjectDisposedException)
        {
            if (disposal.IsCancellationRequested)
                return;
            Log.Warning($"The simulated store failed: {exception.Message}");
            onFailure();
        }
    }

    private sealed record Form(string Player, string? ProductId = null, bool Pending = false);

    /// <param name="Prices">In hundredths, by product.</param>
    private sealed record Listing(long Customer, Dictionary<string, int>? Prices);

    /// <param name="Receipt">Null while the payment is pending. It completes at the next start.</param>
    private sealed record Order(string ProductId, string? Receipt);

    private sealed record Ledger(IReadOnlyList<Order> Orders, bool FailsNextStart = false);
}
