using MorvaneWorld.Backend;
using MorvaneWorld.Core;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Platform;
using MorvaneWorld.Protocol;
using MorvaneWorld.Protocol.StaticData;

namespace MorvaneWorld.Data;

/// <summary>Asks the server where the static data lie, and fetches them from there.</summary>
public sealed class CdnPreloader(
    IStaticGameDataClient client,
    IHttpService httpService,
    IDelayedActionsRunner delayedActions,
    MainThread mainThread,
    SignalBus signalBus) : IPreloader
{
    private const string HttpGroupName = "static_data";
    private const int RetryLimit = 3;
    private const float PauseBetweenTries = 2;
    private const float SecondsToWaitForAddress = 30;

    private IDisposable? waitingForAddress;
    private int timeout;

    public void Preload()
    {
        waitingForAddress = signalBus.Subscribe<GetStaticDataUrlResponse>(OnGetStaticDataUrlResponse);
        timeout = delayedActions.QueueAction(OnNoAddress, SecondsToWaitForAddress);
        client.SendStaticGameDataRequest(new StaticGameDataRequest { MethodId = StaticGameDataMethod.GET_DATA_URL });
    }

    private void OnNoAddress()
    {
        waitingForAddress?.Dispose();
        signalBus.Fire(new StaticDataFailed("The server does not say where its data lie."));
    }

    private void OnGetStaticDataUrlResponse(GetStaticDataUrlResponse response)
    {
        waitingForAddress?.Dispose();
        delayedActions.StopAction(timeout);
        Try(response.StaticDataUrl, 1);
    }

    /// <summary>Fetches and reads on another thread; only the result comes back to the game.</summary>
    private void Try(string url, int attempt) => Task.Run(async () =>
    {
        try
        {
            var response = await httpService.GetResponseStream(url, HttpGroupName);
            await using var stream = response.Stream;
            mainThread.Enqueue(() => signalBus.SafeFire(new OnGameInitializingDownload((int)response.ContentLength, 1)));
            var database = StaticDataDocument.ReadPacked(
                stream, fault => Log.Error($"The static data go on without {fault.Table} {fault.Id}: it {fault.Problem}."));
            mainThread.Enqueue(() => signalBus.SafeFire(new StaticDataLoaded(database)));
        }
        catch (Exception exception)
        {
            mainThread.Enqueue(() => OnFailed(url, attempt, exception));
        }
    });

    private void OnFailed(string url, int attempt, Exception exception)
    {
        Log.Warning($"The static data could not be loaded at try {attempt}: {exception.Message}");
        if (attempt < RetryLimit)
            delayedActions.QueueAction(() => Try(url, attempt + 1), PauseBetweenTries);
        else
            signalBus.Fire(new StaticDataFailed(exception.Message));
    }
}
