/*
 * Builds one copy of a script's graph from sample inputs and collects its faults as text lines.
 * Check first walks the paths while it tracks the stage state, then tests the restart path, and
 * last the wiring and references of the graph and its nested graphs. These steps share one Faults
 * list. The walk takes a single next node per port, while the wiring test follows all connections.
 */
namespace MorvaneWorld.Graphs;

/// <summary>Validates a script without running it. Errors contain the graph's name and the line that added the node.</summary>
/// <param name="exists">Returns whether an address, text key or monster exists.</param>
public sealed class GraphChecker(Func<GraphReference, bool> exists)
{
    private static readonly (StageState State, string Words)[] StateWords =
    [
        (StageState.InEnviro, "inside the enviro"), (StageState.OnBlack, "on black"), (StageState.SlotTaken, "with the slot taken"),
    ];

    /// <param name="questExits">The outputs of the quest node that runs this graph, or null without one.</param>
    public IReadOnlyList<string> Check(ICheckedGraph script, IReadOnlyCollection<string>? questExits = null)
    {
        var graph = script.CopyForChecking();
        var faults = new Faults();
        // Leftover state is a fault at the ends of the outermost graph. A nested graph may end on
        // black, because Walk carries that state on into the graph that runs it.
        foreach (var (end, state) in Walk(graph, StageState.None, faults).Where(exit => exit.State != StageState.None))
            faults.Add(end, $"the path to \"{end.Name}\" ends {Words(state)}");
        CheckRestart(graph, faults);
        var all = WithSubGraphs(graph).ToList();
        foreach (var one in all)
            CheckWiring(one, faults);
        CheckReferences(all, questExits, faults);
        return faults.Lines;
    }

    /// <summary>
    /// Flags are tested one by one, so InEnviro | OnBlack gives "inside the enviro and on black". A
    /// flag without an entry in StateWords adds no words.
    /// </summary>
    private static string Words(StageState state) =>
        string.Join(" and ", StateWords.Where(entry => state.HasFlag(entry.State)).Select(entry => entry.Words));

    private static IEnumerable<TraversableGraph> WithSubGraphs(TraversableGraph graph) =>
        [graph, .. graph.Nodes.OfType<GraphRunnerNode>().SelectMany(runner => WithSubGraphs(runner.GraphToRun))];

    private static Node? Next(NodePort port) => port.Connections.LastOrDefault(node => node is ITraversableNode or EndGraphNode);

    /// <summary>Follows all paths with all possible states, and returns each end with its state.</summary>
    private static List<(EndGraphNode End, StageState State)> Walk(TraversableGraph graph, StageState start, Faults faults)
    {
        var ends = new List<(EndGraphNode, StageState)>();
        // The state is part of the key because a node can be valid in one state and faulty in
        // another. Three flags allow at most eight states per node, so loops in the graph end.
        var seen = new HashSet<(Node, StageState)>();
        Visit(graph.Nodes.OfType<StartGraphNode>().First(), start);
        return ends;

        void Visit(Node node, StageState before)
        {
            if (!seen.Add((node, before)))
                return;
            var after = Pass(node, before);
            // A runner's own change applies first. Its graph is then walked from that state, and
            // each end found there continues from the runner's exit of the same name.
            if (node is EndGraphNode end)
                ends.Add((end, after));
            else if (node is GraphRunnerNode runner)
                Walk(runner.GraphToRun, after, faults).ForEach(exit => Follow(runner.Exit(exit.End.Name), exit.State));
            else
                node.Ports.ToList().ForEach(port => Follow(port, after));
        }

        void Follow(NodePort port, StageState state)
        {
            // Actions on a port change the state in connection order before the next node is
            // visited, wherever that node stands among the connections.
            foreach (var action in port.Connections.Where(node => node is IActionNode))
                state = Pass(action, state);
            if (Next(port) is { } next)
                Visit(next, state);
        }

        StageState Pass(Node node, StageState before)
        {
            // Leaves the required flags that are not set: if InEnviro | OnBlack is needed and
            // before is OnBlack, InEnviro remains. The walk continues after a fault, so later
            // faults are reported too.
            if ((node.StageChange.Needs & ~before) is not StageState.None and var missing)
                faults.Add(node, $"{node} only works {Words(missing)}");
            if ((node.StageChange.Forbids & before) is not StageState.None and var forbidden)
                faults.Add(node, $"{node} is reached {Words(forbidden)}");
            return node.StageChange.Apply(before);
        }
    }

    private static void CheckWiring(TraversableGraph graph, Faults faults)
    {
        var reached = new HashSet<Node>();
        foreach (var root in graph.Nodes.Where(node => node is StartGraphNode or ITriggerNode or IEntryNode))
            Reach(root);
        foreach (var node in graph.Nodes)
        {
            if (node is ITraversableNode or IActionNode or EndGraphNode && !reached.Contains(node))
                faults.Add(node, $"{node} cannot be reached");
            foreach (var port in node.Ports.Where(port => !port.IsDeadEnd && Next(port) is null))
                faults.Add(node, $"the port \"{port.Name}\" of {node} is open");
        }

        void Reach(Node node)
        {
            if (!reached.Add(node))
                return;
            foreach (var next in node.Ports.SelectMany(port => port.Connections))
                Reach(next);
        }
    }

    /// <summary>Only graphs that enter the enviro can be restarted.</summary>
    private static void CheckRestart(TraversableGraph graph, Faults faults)
    {
        if (WithSubGraphs(graph).Any(one => one.Nodes.OfType<LoadEnviroNode>().Any()))
            Skip(graph.Nodes.OfType<StartGraphNode>().First(), []);

        void Skip(Node node, HashSet<Node> passed)
        {
            if (node is not IRestartRedundantNode)
                return;
            if (!passed.Add(node))
            {
                faults.Add(node, $"a restart does not advance beyond {node}");
                return;
            }

            // Each branch gets its own copy of the passed nodes, so branches that meet again are
            // no fault. A node is reported when a path of skippable nodes returns to it.
            foreach (var next in node.Ports.Select(Next).OfType<Node>())
                Skip(next, [.. passed]);
        }
    }

    private void CheckReferences(List<TraversableGraph> graphs, IReadOnlyCollection<string>? questExits, Faults faults)
    {
        var unusedExits = questExits?.ToHashSet() ?? [];
        foreach (var (graph, reference) in graphs.SelectMany(graph => graph.References.Select(reference => (graph, reference))))
        {
            // Quest exits are looked up in questExits and not passed to exists. If questExits is
            // null, a reference to one is unknown.
            var isKnown = reference.Kind == ReferenceKind.QuestExit ? questExits?.Contains(reference.Value) == true : exists(reference);
            if (!isKnown)
                faults.Add(graph, reference.Source, $"unknown {reference.Kind} \"{reference.Value}\"");
            else if (reference.Kind == ReferenceKind.QuestExit)
                unusedExits.Remove(reference.Value);
        }

        // An unused exit has no node to point at, so the last node of the outermost graph, which
        // WithSubGraphs puts first, supplies the source.
        foreach (var exit in unusedExits)
            faults.Add(graphs[0].Nodes[^1], $"no path takes the quest exit \"{exit}\"");
    }

    private sealed class Faults
    {
        public List<string> Lines { get; } = [];

        public void Add(Node node, string fault) => Add(node.Graph, node.Source, fault);

        public void Add(TraversableGraph graph, string source, string fault)
        {
            // The same line can arise again when a node is visited in several states or a nested
            // graph is walked more than once.
            var line = $"{graph.Name} ({source}): {fault}";
            if (!Lines.Contains(line))
                Lines.Add(line);
        }
    }
}
