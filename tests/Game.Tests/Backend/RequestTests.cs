/*
 * Tests the parts that follow a request after it was sent: repeating it, chaining several,
 * decoding a response without a body, and reporting durations and timeouts to analytics. Time is
 * passed in as plain numbers, so no test waits. A Recorder replaces the network and notes the ids,
 * and answers are simulated by signals on a bus that xUnit creates anew for each test.
 */
using MorvaneWorld.Analytics;

namespace MorvaneWorld.Tests.Game.Backend;

public class RequestTests
{
    private readonly SignalBus signalBus = new();
    private readonly Recorder worker = new();

    [Fact]
    public void Request_is_repeated_at_each_interval_until_answered()
    {
        var repeater = new RequestRepeater(7, now: 100);
        repeater.AddPendingRequest(1, [1]);
        Assert.Empty(repeater.GetMessagesToRepeat(106));
        // Due at 100 + 7 = 107, and then again 7 later at 114. Asking for the messages is what
        // starts the next interval.
        Assert.Single(repeater.GetMessagesToRepeat(107));
        Assert.Empty(repeater.GetMessagesToRepeat(113));
        Assert.Single(repeater.GetMessagesToRepeat(114));
        repeater.MarkResponseReceived(1);
        Assert.Empty(repeater.GetMessagesToRepeat(200));
    }

    [Fact]
    public void Clock_change_repeats_each_request_at_most_once()
    {
        var repeater = new RequestRepeater(7, now: 0);
        repeater.AddPendingRequest(1, [1]);
        repeater.AddPendingRequest(2, [2]);
        // The clock leaps forward by many intervals, but each request is returned once and not
        // once per missed interval.
        Assert.Equal([1, 2], repeater.GetMessagesToRepeat(1_800_000_000).Select(request => request.Id));
        // The clock goes back to 5. Waiting for the old due time would stop repeats for ages, so
        // the interval restarts here and ends at 5 + 7 = 12.
        Assert.Empty(repeater.GetMessagesToRepeat(5));
        Assert.Empty(repeater.GetMessagesToRepeat(11));
        Assert.Equal(2, repeater.GetMessagesToRepeat(12).Count);
    }

    [Fact]
    public void Request_chain_completes_after_the_last_response_or_at_once_if_empty()
    {
        var calls = 0;
        // An empty chain has no response to wait for, so its callback must run within Send.
        new RequestChain(worker, signalBus).OnResponsesReceived(() => calls++).Send();
        new OrderedRequestChain(worker, signalBus).OnResponsesReceived(() => calls++).Send();
        Assert.Equal(2, calls);

        new RequestChain(worker, signalBus).AddRequest(new PingRequest()).AddRequest(new PingRequest()).OnResponsesReceived(() => calls++).Send();
        // Answered in reverse order, followed by an id that is not part of the chain. Neither may
        // complete it while the first request is open.
        Answer(worker.Sent[1]);
        Answer(99);
        Assert.Equal(2, calls);
        Answer(worker.Sent[0]);
        Assert.Equal(3, calls);

        new OrderedRequestChain(worker, signalBus).AddRequest(new PingRequest()).AddRequest(new PingRequest())
            .OnResponsesReceived(() => calls++).Send();
        // Two requests came from the previous chain, so only the first of this one was sent. The
        // second follows when the first is answered.
        Assert.Equal(3, worker.Sent.Count);
        Answer(worker.Sent[2]);
        Assert.Equal(4, worker.Sent.Count);
        Answer(worker.Sent[3]);
        // A duplicate of the last answer must not run the callback again.
        Answer(worker.Sent[3]);
        Assert.Equal(4, calls);
    }

    [Fact]
    public void Response_without_a_body_is_a_refusal_and_unblocks_the_input()
    {
        var results = new List<bool>();
        var blocked = 0;
        signalBus.Subscribe<BlockInput>(() => blocked++);
        signalBus.Subscribe<UnblockInput>(() => blocked--);
        worker.Send<PingResponse>(new PingRequest(), signalBus, response => results.Add(response.Result), blockInput: true);
        Assert.Equal(1, blocked);

        var envelope = new ApiMessage { Type = ApiMessageType.RESPONSE, Id = worker.Sent[0], MethodId = (int)Method.Ping };
        // The frame holds the envelope alone, with no response after it. Decoding still has to
        // yield a PingResponse, with Result false, so that the callback runs and the input is
        // released.
        FrameDecoder.Decode(new Frame(Channel.API, Wire.Serialize(envelope).GetByteArray()))!(new ResponsePropagator(signalBus));

        Assert.Equal([false], results);
        Assert.Equal(0, blocked);
    }

    [Fact]
    public void Request_times_are_reported_in_batches_while_connected()
    {
        using var folder = new TestFolder();
        var reports = new List<UniversalEvent>();
        signalBus.Subscribe<UniversalEvent>(reports.Add);
        using var tracker = new RequestStatusTracker(signalBus, new DataFolder(folder.Path), sessionId: 1, timeoutInSeconds: 7);
        for (var id = 0; id < 10; id++)
            Measure(id);
        // Ten measurements are not yet enough for a batch.
        Assert.Empty(reports);
        signalBus.Fire(new ConnectionStatusChanged(ConnectionState.NoConnectionToInternet));
        // The eleventh is made offline and must be kept, not sent or lost. After the connection is
        // back and a twelfth is measured, all twelve are reported, each taking 1025 - 1000 = 25.
        Measure(10);
        Assert.Empty(reports);
        signalBus.Fire(new ConnectionStatusChanged(ConnectionState.Connected));
        Measure(11);
        Assert.Equal(12, reports.Count);
        Assert.Equal(("request_time", 25), (reports[0].Name, reports[0].LongMap!["duration"]));

        void Measure(long id)
        {
            tracker.TryAddPending(id, new PingRequest(), 1000);
            tracker.TryCompleteRequest(id, 1025);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Requests_pending_at_the_exit_are_reported_at_the_next_start(bool isSuspended)
    {
        using var folder = new TestFolder();
        // The block disposes the first tracker before the second one opens the same folder, like
        // an exit and a new start. With isSuspended the application also loses focus before that,
        // which must not cause double reports.
        using (var before = new RequestStatusTracker(signalBus, new DataFolder(folder.Path), sessionId: 1, timeoutInSeconds: 7))
        {
            before.TryAddPending(5, new PingRequest(), 1000);
            before.HandleTimeout(5);
            if (isSuspended)
                signalBus.Fire(new ApplicationFocus(false));
        }

        var reports = new List<UniversalEvent>();
        // Must come before the second tracker is created, because that already fires the stored
        // reports.
        signalBus.Subscribe<UniversalEvent>(reports.Add);
        using var after = new RequestStatusTracker(signalBus, new DataFolder(folder.Path), sessionId: 2, timeoutInSeconds: 7);
        // The unanswered request counts with the full timeout of 7 seconds, as 7000 ms, next to
        // one timeout event.
        Assert.Equal(
            [("request_time", 7000), ("request_timeout", 1)],
            reports.Select(report => (report.Name, report.LongMap!.Values.Single())));
        // Reported data must be deleted, or the next start would report it again.
        Assert.Empty(Directory.GetFiles(folder.Path));
    }

    private void Answer(long id) => signalBus.Fire(new ApiResponseReceived(id));

    private sealed class Recorder : IClientWorker
    {
        public List<long> Sent { get; } = [];

        public void SendApiRequest(long requestId, IMethodMessageRequest request, bool sendAnalytics = true) => Sent.Add(requestId);
    }
}
