using MorvaneWorld.Analytics;

namespace MorvaneWorld.Shop;

internal static class PurchaseLog
{
    /// <summary>Logs a line for diagnostics. It must not contain a receipt, signature or device id.</summary>
    public static void LogPurchase(this SignalBus signalBus, string line)
    {
        MWLogger.Log(MWLoggerGroup.Transactions, line);
        signalBus.SafeFire(new LogSignal("InAppPurchasingSystem: " + line));
    }
}
