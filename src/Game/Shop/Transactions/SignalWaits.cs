/*
 * Adds to SignalBus a subscription that ends itself at its first match.
 */
namespace MorvaneWorld.Shop;

internal static class SignalWaits
{
    /// <summary>Handles only the first matching signal.</summary>
    public static void SubscribeOnce<T>(this SignalBus signalBus, Func<T, bool> matches, Action<T> handler)
    {
        IDisposable? subscription = null;
        subscription = signalBus.Subscribe<T>(signal =>
        {
            if (!matches(signal))
                return;
            // Comes first, so that a signal fired by the handler finds the subscription gone.
            subscription?.Dispose();
            handler(signal);
        });
    }
}
