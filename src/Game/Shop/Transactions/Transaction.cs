namespace MorvaneWorld.Shop;

public enum TransactionStatus
{
    NotInitialized = 0,
    Initialized = 1,

    /// <summary>The player can afford it, or the store has returned a receipt.</summary>
    ProcessedByClient = 2,
    ProcessedByServer = 3,

    /// <summary>The player's state has been refreshed.</summary>
    SuccessfullyCompleted = 4,
    FailedToComplete = 5,
    SuccessAcceptedByUser = 6,
    FailAcceptedByUser = 7,

    /// <summary>The payment is pending in the store, possibly until a later start.</summary>
    Pending = 8,
}

public static class TransactionStatusExtension
{
    public static bool IsCompletedStatus(this TransactionStatus status) =>
        status is TransactionStatus.SuccessfullyCompleted or TransactionStatus.FailedToComplete or TransactionStatus.Pending;

    public static bool IsFinalStatus(this TransactionStatus status) => status >= TransactionStatus.SuccessAcceptedByUser;

    public static bool SuccessfulCompletionResult(this TransactionStatus status) => status == TransactionStatus.SuccessAcceptedByUser;
}

/// <summary>One purchase. The server identifies it by its offer and <see cref="CreationTime"/>, so it is safe to send it twice.</summary>
public sealed class Transaction(Purchasable transactionItem)
{
    public Purchasable TransactionItem { get; } = transactionItem;

    public TransactionStatus Status { get; set; }

    /// <summary>The translated reason of a failure.</summary>
    public string StatusDescription { get; set; } = "";

    /// <summary>Never logged.</summary>
    public string Receipt { get; set; } = "";

    /// <summary>Unix milliseconds of the server's clock.</summary>
    public long CreationTime { get; set; }

    public string ShopName { get; set; } = "";

    /// <summary>The price charged by the store, in hundredths of <see cref="IsoCurrencyCode"/>.</summary>
    public int PricePaid { get; set; }

    public string IsoCurrencyCode { get; set; } = "";
}

/// <summary>Fired at the end of every purchase, including refused ones.</summary>
public sealed record TransactionCompletedSignal(int ItemId, TransactionStatus TransactionResult);

public interface ITransactionHandler
{
    void StartTransaction(Transaction transaction);

    /// <summary>Always calls back once, with whether the offer was bought, even if the caller's window has been closed.</summary>
    void Buy(Purchasable offer, Action<bool> onResult);
}
