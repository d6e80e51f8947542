using MorvaneWorld.Analytics;

namespace MorvaneWorld.Shop;

internal static class PurchaseLog
{
    /// <summary>A line for field diagnostics. It must hold no receipt, signature or device id.</summary>
    public static void LogPurchase(this SignalBus signalBus, string line) => signalBus.SafeFire(new LogSignal("InAppPurchasingSystem: " + line));
}
