/*
 * Keeps a measurement per request id from sending to response, then moves it to a list of resolved
 * ones that is reported when it is long enough or the focus changes, provided that there is a
 * connection. Losing the focus and disposing write the measurements to a file, and construction
 * and regaining the focus read it back. The session id in the file tells an earlier run's data
 * from this run's own. The lock guards the collections, while signals are fired outside it.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;
using MorvaneWorld.Analytics;
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Backend;

/// <summary>
/// Measures the duration and the retries of requests and reports them in batches, in a percentage of all starts. Unfinished measurements
/// are saved for the next run.
/// </summary>
public sealed class RequestStatusTracker : IDisposable
{
    public const string SAVE_FILE_NAME = "unresolved_request_tracks.txt";

    /// <summary>
    /// Must be exceeded: the 11th resolved measurement triggers the report.
    /// </summary>
    private const int ANALYTIC_BATCH_SEND_THRESHOLD = 10;
    private const long NotRecorded = -1;

    private readonly Lock gate = new();
    private readonly Dictionary<long, string> names = [];
    private readonly Dictionary<long, Data> open = [];
    private readonly List<IDisposable> subscriptions;
    private readonly SignalBus signalBus;
    private readonly string file;
    private readonly long sessionId;
    private readonly int timeoutInSeconds;
    private List<Data> resolved = [];
    private ConnectionState network;

    public RequestStatusTracker(SignalBus signalBus, DataFolder folder, long sessionId, int timeoutInSeconds)
    {
        this.signalBus = signalBus;
        this.sessionId = sessionId;
        this.timeoutInSeconds = timeoutInSeconds;
        file = folder.File(SAVE_FILE_NAME);
        subscriptions =
        [
            signalBus.Subscribe<ApplicationFocus>(focus => OnApplicationFocus(focus.Value)),
            signalBus.Subscribe<ConnectionStatusChanged>(status => network = status.Value),
        ];
        OnApplicationFocus(true);
    }

    public void TryAddPending(long id, IMethodMessageRequest request, long nowMillis)
    {
        lock (gate)
        {
            names[id] = request.GetType().Name;
            // An id that is already measured keeps its first start time.
            open.TryAdd(id, new Data { ImplName = names[id], StartTime = nowMillis });
        }
    }

    /// <summary>Called when a request is repeated. Its duration counts as one interval, however late the response arrives.</summary>
    public void HandleTimeout(long id)
    {
        lock (gate)
        {
            // An id that was never added here gets a measurement without a start time, so only its
            // retries are reported, not a duration.
            if (!open.TryGetValue(id, out var data))
                open[id] = data = new Data { ImplName = names.GetValueOrDefault(id, "unrecognized_request") };
            data.RetryCount++;
            // With a timeout of 10 seconds, a start at 1,000,000 gives 1,010,000. The later
            // response cannot change that, so the reported duration is 10,000.
            data.SetCompleteTime(data.StartTime + timeoutInSeconds * 1000L);
        }
    }

    public void TryCompleteRequest(long id, long nowMillis)
    {
        lock (gate)
        {
            names.Remove(id);
            if (!open.Remove(id, out var data))
                return;
            data.SetCompleteTime(nowMillis);
            resolved.Add(data);
            if (resolved.Count <= ANALYTIC_BATCH_SEND_THRESHOLD)
                return;
        }

        TrySendAnalyticsForResolvedRequests();
    }

    public void Dispose()
    {
        // Ends the focus handling first, so that no later signal loads or deletes the file saved
        // below.
        foreach (var subscription in subscriptions)
            subscription.Dispose();
        SafeFile.Try(Save, SAVE_FILE_NAME);
    }

    private void OnApplicationFocus(bool hasFocus)
    {
        if (hasFocus)
            Guard.Run(Load, SAVE_FILE_NAME);
        // Runs after loading, so that loaded measurements are included, and before saving, so that
        // reported ones are not written to the file and reported again by the next run.
        TrySendAnalyticsForResolvedRequests();
        if (!hasFocus)
            SafeFile.Try(Save, SAVE_FILE_NAME);
    }

    private void TrySendAnalyticsForResolvedRequests()
    {
        List<Data> batch;
        lock (gate)
        {
            // Without a connection the list stays and keeps growing. Reconnecting alone sends
            // nothing; the next completion above the threshold or change of focus does.
            if (network != ConnectionState.Connected)
                return;
            // Swapping the list under the lock gives each measurement to one batch only, and
            // responses that arrive during the reporting go to the new list.
            batch = resolved;
            resolved = [];
        }

        foreach (var data in batch)
        {
            // One measurement can cause both events: a request that was repeated twice reports its
            // duration and a retry count of 2.
            if (data is { StartTime: > 0, CompletedTime: > 0 })
                Fire(EventNames.RequestTime, data, "duration", data.CompletedTime - data.StartTime);
            if (data.RetryCount > 0)
                Fire(EventNames.RequestTimeout, data, "retry_count", data.RetryCount);
        }
    }

    private void Fire(string name, Data data, string key, long value) => signalBus.SafeFire(new UniversalEvent(
        name,
        new Dictionary<string, string> { ["imp_name"] = data.ImplName },
        LongMap: new Dictionary<string, long> { [key] = value },
        FireBaseOnly: true));

    private void Save()
    {
        string text;
        // Three lines: session id, open and resolved measurements. The serializer's default output
        // has no line breaks, so Parse can split at them.
        lock (gate)
            text = open.Count == 0 ? "" : $"{sessionId}\n{JsonSerializer.Serialize(open)}\n{JsonSerializer.Serialize(resolved)}\n";
        if (text == "")
            SafeFile.Delete(file);
        else
            SafeFile.Write(file, Encoding.UTF8.GetBytes(text));
    }

    /// <summary>Loads the measurements of an earlier run.</summary>
    private void Load()
    {
        if (SafeFile.Read(file, Parse) is not { } earlier)
            return;
        // Also reached for a file of this session, for which Parse returns an empty list rather
        // than null.
        SafeFile.Delete(file);
        lock (gate)
            resolved.AddRange(earlier);
    }

    private List<Data> Parse(byte[] bytes)
    {
        var lines = Encoding.UTF8.GetString(bytes).Split('\n', StringSplitOptions.RemoveEmptyEntries);
        // This session's measurements are still in memory, so loading them after a mere change of
        // focus would count them twice.
        if (long.Parse(lines[0], CultureInfo.InvariantCulture) == sessionId)
            return [];
        // Requests left open by the earlier run count as resolved now. One that was repeated has a
        // completion time and retries to report; one that was not has neither and causes no event.
        var earlier = JsonSerializer.Deserialize<Dictionary<long, Data>>(lines[1])!.Values.ToList();
        if (lines.Length > 2)
            earlier.AddRange(JsonSerializer.Deserialize<List<Data>>(lines[2])!);
        return earlier;
    }

    /// <summary>
    /// Saved through its public properties, so renaming one loses its value from files of an
    /// earlier run.
    /// </summary>
    public sealed class Data
    {
        public string ImplName { get; init; } = "";

        /// <summary>Milliseconds of the device's clock.</summary>
        public long StartTime { get; init; } = NotRecorded;

        public int RetryCount { get; set; }

        public long CompletedTime { get; set; } = NotRecorded;

        /// <summary>Only the first call counts.</summary>
        public void SetCompleteTime(long time)
        {
            // Both -1 and 0 count as not recorded.
            if (CompletedTime < 1)
                CompletedTime = time;
        }
    }
}
