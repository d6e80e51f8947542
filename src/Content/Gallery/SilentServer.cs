/*
 * Drops API requests without a reply, answers synchronization with null, and takes the time from
 * the host's clock.
 */
using MorvaneWorld.Backend;
using MorvaneWorld.Platform;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Content.Gallery;

/// <summary>In the gallery nobody answers, and the time is that of the device.</summary>
internal sealed class SilentServer : IClientWorker, ISynchronizer, ISyncedTimeSource
{
    /// <summary>
    /// Handlers are not stored, since this source has no update to report.
    /// </summary>
    public event EventHandler<TimeUpdatedEventArgs>? TimeUpdatedEvent
    {
        add { }
        remove { }
    }

    public DateTimeOffset Now => Host.Current.Clock.UtcNow;

    public void SendApiRequest(long requestId, IMethodMessageRequest request, bool sendAnalytics = true)
    {
    }

    /// <summary>
    /// Calls back before it returns, so the caller must be ready for null while still inside its
    /// own call.
    /// </summary>
    public void Synchronize<T>(Method methodId, Action<MethodMessage<T>?> onResponse)
        where T : IMethodMessageResponse => onResponse(null);
}
