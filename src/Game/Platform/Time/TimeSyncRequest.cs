/*
 * Asks the time servers on construction and lets the owner poll for the answer.
 */
namespace MorvaneWorld.Platform;

/// <summary>A request for the time. Disposing cancels it.</summary>
internal sealed class TimeSyncRequest : IDisposable
{
    private readonly CancellationTokenSource cancellation = new();
    private readonly Task<DateTimeOffset?> answer;

    public TimeSyncRequest(ITimeServers servers, DateTimeOffset startTime)
    {
        StartTime = startTime;
        answer = servers.AskForTime(cancellation.Token);
    }

    public DateTimeOffset StartTime { get; }

    public bool IsFinished => answer.IsCompleted;

    /// <summary>
    /// Null while pending and after a failure or cancellation, so that reading it neither blocks
    /// nor throws.
    /// </summary>
    public DateTimeOffset? Result => answer.IsCompletedSuccessfully ? answer.Result : null;

    public void Dispose() => cancellation.Cancel();
}
