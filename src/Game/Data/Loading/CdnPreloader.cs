/*
 * Obtains the static data in two stages: a request for its address, then a download that is tried
 * up to three times. The timer and the response handler each dispose the subscription, so one
 * request leads to one outcome. Downloading and parsing run on the thread pool, and failures
 * return to the main thread before the next try is scheduled. A missing address ends in
 * StaticDataFailed, while failed downloads hand over to the fallback preloader.
 */
namespace MorvaneWorld.Data;

/// <summary>
/// Requests the address of the static data from the server, and downloads it. If that fails, the data is requested over the game's
/// connection.
/// </summary>
public sealed class CdnPreloader(
    IStaticGameDataClient client,
    IHttpService httpService,
    IDelayedActionsRunner delayedActions,
    MainThread mainThread,
    NetforgePreloader fallback,
    SignalBus signalBus) : IPreloader
{
    private const string HttpGroupName = "static_data";
    /// <summary>
    /// Counts all tries, including the first: tries 1 and 2 are followed by a pause of 2 seconds,
    /// and a failure of try 3 starts the fallback.
    /// </summary>
    private const int RetryLimit = 3;
    private const float PauseBetweenTries = 2;
    private const float SecondsToWaitForAddress = 30;

    private IDisposable? waitingForAddress;
    private int timeout;

    public void Preload()
    {
        // The subscription and the timer are set up before the request is sent, so that even an
        // immediate response finds both in place.
        waitingForAddress = signalBus.Subscribe<GetStaticDataUrlResponse>(OnGetStaticDataUrlResponse);
        timeout = delayedActions.QueueAction(OnNoAddress, SecondsToWaitForAddress);
        client.SendStaticGameDataRequest(new GetStaticDataUrlRequest());
    }

    private void OnNoAddress()
    {
        // Ends the subscription, so a response that arrives after the time limit no longer starts
        // a download.
        waitingForAddress?.Dispose();
        signalBus.Fire(new StaticDataFailed("The server does not say where its data lie."));
    }

    private void OnGetStaticDataUrlResponse(GetStaticDataUrlResponse response)
    {
        waitingForAddress?.Dispose();
        delayedActions.StopAction(timeout);
        Try(client.ToReachable(response.StaticDataUrl), 1);
    }

    /// <summary>Downloads and parses on another thread. Only the result is passed to the main thread.</summary>
    private void Try(string url, int attempt) => Task.Run(async () =>
    {
        try
        {
            var response = await httpService.GetResponseStream(url, HttpGroupName);
            await using var stream = response.Stream;
            StaticDataReader.Read(stream, (int)response.ContentLength, mainThread, signalBus);
        }
        catch (Exception exception)
        {
            // The exception is caught here because nobody awaits the task. Enqueueing keeps the
            // retry timer and the fallback on the main thread.
            mainThread.Enqueue(() => OnFailed(url, attempt, exception));
        }
    });

    private void OnFailed(string url, int attempt, Exception exception)
    {
        Log.Warning($"Loading the static data failed (attempt {attempt}): {exception.Message}");
        if (attempt < RetryLimit)
            delayedActions.QueueAction(() => Try(url, attempt + 1), PauseBetweenTries);
        else
            fallback.Preload();
    }
}
