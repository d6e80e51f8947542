namespace MorvaneWorld.Protocol;

// A purchase is identified by its bundle and start time (Unix milliseconds), so a repeated request does not buy twice.

/// <summary>Buys a bundle for soft or hard currency.</summary>
public sealed class BuyShopBundleRequest(int bundleId = 0, long timestamp = 0) : IntLongRequest(Method.BuyShopBundle, bundleId, timestamp);

public sealed class BuyShopBundleResponse(bool result = false, int bundleId = 0, int dravelsAmount = 0, int diamondOreAmount = 0)
    : IntIntIntResponse(Method.BuyShopBundle, result, bundleId, dravelsAmount, diamondOreAmount)
{
    public int BundleId => First;
    public int DravelsAmount => Second;
    public int DiamondOreAmount => Third;
}

public sealed class GetTransactionStatusRequest(int bundleId = 0, long timestamp = 0)
    : IntLongRequest(Method.GetTransactionStatus, bundleId, timestamp);

public sealed class GetTransactionStatusResponse(bool success = false, int status = 0)
    : IntResponse(Method.GetTransactionStatus, success, status)
{
    public const int TRANSACTION_NOT_FOUND = 1;
    public const int TRANSACTION_INVALID = 2;
    public const int TRANSACTION_SUCCESS = 3;

    public bool Success => Result;
    public int Status => Param;
}
