using System.Collections;

namespace MorvaneWorld.Graphs;

/// <summary>
/// Subscriptions, requests, routines and loads of a node, which are cancelled together. If a callback throws or an asset cannot be loaded,
/// the graph fails, so that the player is not stuck.
/// </summary>
public sealed class Waits(Node node)
{
    private readonly List<Action> endings = [];
    private int generation;
    private int runningLoads;

    public bool IsLoading => runningLoads > 0;

    private TraversableGraph Graph => node.Graph;

    /// <summary>Adds a callback for the end of the waits.</summary>
    public void OnEnd(Action ending) => endings.Add(ending);

    public void Subscribe<TSignal>(Action<TSignal> handler) =>
        OnEnd(Graph.Signals.Subscribe<TSignal>(signal => Graph.Guard(() => handler(signal))).Dispose);

    public void Subscribe<TSignal>(Action handler) => Subscribe<TSignal>(_ => handler());

    /// <summary>Sends a request, and blocks input until its response arrives or the waits end.</summary>
    /// <param name="onLateResponse">Receives a response that arrives after the end, so that granted rewards are not lost.</param>
    public void Send<TResponse>(IMethodMessageRequest request, Action<TResponse> onResponse, Action<TResponse>? onLateResponse = null)
        where TResponse : IMethodMessageResponse
    {
        var client = Graph.Resolve<IClientWorker>();
        var signalBus = Graph.Signals;
        var id = RandomLong.Get();
        var pending = PendingRequest.Start<TResponse>(id, signalBus, response => Graph.Guard(() => onResponse(response)), blockInput: true);
        OnEnd(() =>
        {
            if (pending.IsWaiting && onLateResponse is not null)
                PendingRequest.Start(id, signalBus, onLateResponse, blockInput: false);
            pending.Dispose();
        });
        client.SendApiRequest(id, request);
    }

    /// <summary>Starts a routine, up to its first yield. Its <c>finally</c> blocks also run if it is cancelled.</summary>
    public void Run(IEnumerator steps, Action? then = null)
    {
        var startedIn = generation;
        var routine = RoutineRunner.PlayRoutine(Whole());
        if (startedIn == generation)
            OnEnd(routine.Stop);
        else
            routine.Stop();

        IEnumerator Whole()
        {
            yield return Guarded(steps);
            if (then is not null && startedIn == generation)
                Graph.Guard(then);
        }
    }

    /// <summary>Loads an asset, and keeps it loaded until the waits end.</summary>
    public void Load<T>(string address, Action<T> onLoaded)
        where T : class
    {
        var link = Graph.Resolve<UnifiedLinkFactory>().Create<T>(new object(), address);
        runningLoads++;
        OnEnd(link.ReleaseAsset);
        link.LoadAsset(
            asset =>
            {
                runningLoads--;
                Graph.Guard(() => onLoaded(asset));
            },
            () => Graph.Fail($"{node} cannot load \"{address}\"."));
    }

    /// <summary>
    /// Starts loading an asset that a later step needs, and keeps it loaded. Nothing waits for it; errors are handled by that step.
    /// </summary>
    public void Preload(string address)
    {
        var link = Graph.Resolve<UnifiedLinkFactory>().Create<object>(new object(), address);
        OnEnd(link.ReleaseAsset);
        link.LoadAsset(_ => { });
    }

    public void Clear()
    {
        generation++;
        runningLoads = 0;
        // Removed one by one from the end, because a callback may call this method again.
        while (endings.Count > 0)
        {
            var ending = endings[^1];
            endings.RemoveAt(endings.Count - 1);
            ending();
        }
    }

    private IEnumerator Guarded(IEnumerator steps)
    {
        using var disposal = steps as IDisposable;
        while (Advance(steps))
            yield return steps.Current is IEnumerator inner ? Guarded(inner) : steps.Current;
    }

    private bool Advance(IEnumerator steps)
    {
        try
        {
            return steps.MoveNext();
        }
        catch (Exception exception)
        {
            Graph.Fail(exception);
            return false;
        }
    }
}
