/*
 * Converts unfinished transactions to the rows of one file and back. Load must run before Save: it
 * sets aside the rows of other owners in othersRows, and Save writes these together with the given
 * transactions, replacing the whole file. A Save without a Load would lose them.
 */
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Shop;

/// <summary>The file of unfinished transactions. Rows of other players on this device are kept unchanged.</summary>
public sealed class TransactionBackup(
    DataFolder folder, RecordFiles files, IPlayerIdentity player, IShopItemsSource shop, Storage<ShopItem> offers, SignalBus signalBus)
{
    private IReadOnlyList<Row> othersRows = [];

    private string TransactionStatusBackupFilePath => folder.File("transaction_backup.dat");

    /// <summary>
    /// Fetched at the first use and then kept, so one instance serves one player.
    /// </summary>
    private string Owner => field ??= player.GetHashedId();

    public List<Transaction> Load()
    {
        var existed = files.FileExists(TransactionStatusBackupFilePath);
        var read = files.Deserialize<List<Row?>>(TransactionStatusBackupFilePath);
        if (existed && read is null)
            signalBus.LogPurchase("Transactions file data was discarded due to old data scheme.");

        // A missing or unreadable file counts as an empty list, and null rows are skipped. Rows
        // with a different owner, or none, go to othersRows.
        var rows = (read ?? []).OfType<Row>().ToLookup(row => row.Owner == Owner);
        othersRows = [.. rows[false]];
        return [.. rows[true].Select(Restore).OfType<Transaction>()];
    }

    /// <summary>A failed write does not stop a purchase, because store and server also keep track of it.</summary>
    public void Save(IEnumerable<Transaction> transactions)
    {
        var rows = othersRows.Concat(transactions.Select(one => new Row(
            Owner, one.TransactionItem.Id, one.Status, one.CreationTime, one.Receipt, one.StatusDescription, one.ShopName, one.PricePaid,
            one.IsoCurrencyCode)));
        SafeFile.Try(() => files.Serialize(rows.ToList(), TransactionStatusBackupFilePath), "the transactions");
    }

    private Transaction? Restore(Row row)
    {
        var offer = shop.ShopItems.Concat(offers.Records).FirstOrDefault(item => item.Id == row.Offer);
        // A row whose offer is found neither in the shop nor in storage, or whose status is
        // outside 1 to 8, is left out by Load. It belongs to this player and so is not in
        // othersRows, which means that the next Save drops it.
        if (offer is null || row.Status is < TransactionStatus.Initialized or > TransactionStatus.Pending)
            return null;
        return new(offer)
        {
            Status = row.Status,
            CreationTime = row.CreationTime,
            Receipt = row.Receipt ?? "",
            StatusDescription = row.Description ?? "",
            ShopName = row.ShopName ?? "",
            PricePaid = row.PricePaid,
            IsoCurrencyCode = row.IsoCurrencyCode ?? "",
        };
    }

    private sealed record Row(
        string? Owner, int Offer, TransactionStatus Status, long CreationTime, string? Receipt, string? Description, string? ShopName,
        int PricePaid, string? IsoCurrencyCode);
}
