/*
 * Requests the static data with a message, then waits for the response signal or the timeout. The
 * response is read on a worker thread, and the outcome returns through the main thread's queue as
 * `StaticDataLoaded` or `StaticDataFailed`.
 */
namespace MorvaneWorld.Data;

/// <summary>Loads the static data over the game's connection, for networks that block the web server's port.</summary>
public sealed class NetforgePreloader(
    IStaticGameDataClient client, IDelayedActionsRunner delayedActions, MainThread mainThread, SignalBus signalBus) : IPreloader
{
    private const float ResponseTimeout = 30;

    private IDisposable? subscription;
    private int timeout;

    public void Preload()
    {
        subscription?.Dispose();
        // Subscribes before the request is sent, so that even an immediate response finds its
        // handler.
        subscription = signalBus.Subscribe<FetchStaticGameDataResponse>(OnResponse);
        timeout = delayedActions.QueueAction(() => Fail("The server does not send its data."), ResponseTimeout);
        client.SendStaticGameDataRequest(new FetchStaticGameDataRequest());
    }

    private void OnResponse(FetchStaticGameDataResponse response)
    {
        subscription?.Dispose();
        delayedActions.StopAction(timeout);
        Task.Run(() =>
        {
            try
            {
                StaticDataReader.Read(new MemoryStream(response.Data), response.Data.Length, mainThread, signalBus);
            }
            catch (Exception exception)
            {
                // The task is not awaited, so an exception that escaped it would go unnoticed and
                // the failure would never be signalled.
                mainThread.Enqueue(() => Fail(exception.Message));
            }
        });
    }

    private void Fail(string reason)
    {
        subscription?.Dispose();
        signalBus.Fire(new StaticDataFailed(reason));
    }
}
