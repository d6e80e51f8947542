using MorvaneWorld.Analytics;
using MorvaneWorld.Enviro;
using MorvaneWorld.World;

namespace MorvaneWorld.Graphs;

/// <summary>
/// Runs one behaviour graph at a time and cleans up after it. However a chain of graphs ends, the map is usable again before the next graph
/// can start.
/// </summary>
public sealed class GraphRunner(Container container, IEnviroModule enviro, FadeController fade, UnifiedLinkFactory links)
{
    private readonly SignalBus signalBus = container.Signals;
    private UnifiedAddressableLink<Script<QuestInputs>>? graphLink;
    private bool isLeavingEnviro;

    /// <summary>Passes the exit's and the graph's name.</summary>
    public event Action<string, string>? GraphEnded;

    /// <summary>Raised before the end of a chain's last graph is reported. True when the chain was interrupted.</summary>
    public event Action<bool>? ChainEnding;

    /// <summary>Raised when the chain has ended and the map is visible. Passes the text key of a message for the player, or null.</summary>
    public event Action<string?>? BecameIdle;

    public BehaviourGraph? Current { get; private set; }

    public bool IsBusy => Current is not null || graphLink is not null || isLeavingEnviro;

    public string CurrentGraphName => Current?.Name ?? graphLink?.Address ?? "Cannot find current graph name!";

    /// <summary>Loads a script and keeps it loaded until its chain ends.</summary>
    public void Load(string address, Action<Script<QuestInputs>> onLoaded)
    {
        graphLink = links.Create<Script<QuestInputs>>(this, address);
        graphLink.LoadAsset(onLoaded, () => Fail(address, $"The graph \"{address}\" cannot be loaded."));
    }

    /// <param name="next">Receives the exit and the result, and can start the next graph of the chain.</param>
    public void Run<TInputs>(Script<TInputs> script, TInputs inputs, EncounterContext context, Action<string, IResult?>? next = null)
    {
        if (!Guard.Run(Build, $"building graph {script.Name}"))
        {
            EndEarly(script.Name, GraphTexts.Failed);
            return;
        }

        MWLogger.Log(MWLoggerGroup.StoryGraphsRuntime, $"{script.Name} starts");
        var graph = Current!;
        graph.Failed += Interrupt;
        graph.AddOnGraphEndAction((exitName, result) =>
        {
            if (next is null)
                ChainEnding?.Invoke(false);
            Close(exitName, graph.Name);
            if (next is not null)
                Guard.Run(() => next(exitName, result), $"the end of graph {graph.Name}");
            if (Current is null && graphLink is null && !isLeavingEnviro)
                ReturnToMap(null);
        });
        graph.StartGraph();

        void Build()
        {
            Current = script.Copy(inputs);
            Current.Context = context;
            Current.BuildGraph(container);
        }
    }

    /// <param name="messageTerm">Text key of a message that is shown on the map.</param>
    public void Interrupt(string? messageTerm)
    {
        if (Current is null && graphLink is null)
            return;
        Current?.Interrupt();
        EndEarly(CurrentGraphName, messageTerm);
    }

    private void Fail(string name, string reason)
    {
        Log.Error(reason);
        signalBus.SafeFire(new QualityEvent(reason, ErrorSeverity.Error));
        EndEarly(name, GraphTexts.Failed);
    }

    private void EndEarly(string nameOrAddress, string? messageTerm)
    {
        ChainEnding?.Invoke(true);
        Close("", Path.GetFileNameWithoutExtension(nameOrAddress));
        if (!enviro.IsActive && fade.Canvas.Enabled)
            fade.FadeBack(null, FadeDefaultSettings.DEFAULT_FADE_DURATION);
        ReturnToMap(messageTerm);
    }

    /// <summary>Listeners are called while the runner is still busy, so that they cannot start a graph within a chain.</summary>
    private void Close(string exitName, string graphName)
    {
        MWLogger.Log(MWLoggerGroup.StoryGraphsRuntime, $"{graphName} ends by \"{exitName}\"");
        Current?.CleanUpGraph();
        Guard.Run(() => GraphEnded?.Invoke(exitName, graphName), "a listener to the end of a graph");
        graphLink?.ReleaseAsset();
        Current = null;
        graphLink = null;
    }

    private void ReturnToMap(string? messageTerm)
    {
        if (!enviro.IsActive)
        {
            BecameIdle?.Invoke(messageTerm);
            return;
        }

        isLeavingEnviro = true;
        signalBus.Subscribe<EnviroUnloaded>(OnUnloaded);
        enviro.Abort();

        void OnUnloaded()
        {
            signalBus.Unsubscribe<EnviroUnloaded>(OnUnloaded);
            isLeavingEnviro = false;
            BecameIdle?.Invoke(messageTerm);
        }
    }
}
