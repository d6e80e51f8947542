/*
 * Runs small event graphs through their whole life: building, stepping, restarting, aborting,
 * failing and cleaning up. A test wires a graph in a callback given to Start, and the graph's
 * actions, ends and failures append words to one shared list. Trail joins these words, so one
 * string comparison checks both what happened and in which order. Two theories at the end check
 * graph values and the choice of a graph by a stored fact, without running a graph.
 */
using MorvaneWorld.Combat;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Story;
using static MorvaneWorld.Graphs.TransitionEffects;

namespace MorvaneWorld.Tests.Graphs;

public sealed class GraphFrameworkTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Container container = new();
    private readonly List<string> trail = [];

    /// <summary>
    /// BuildGraph gets this container, so the switcher has to be bound before a test calls Start.
    /// </summary>
    public GraphFrameworkTests() => container.Bind<INodeSwitcher, NodeSwitcher>();

    private string Trail => string.Join(' ', trail);

    public void Dispose()
    {
        container.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Actions_run_in_order_and_branches_are_merged()
    {
        var rounds = 0;
        Start(g =>
        {
            var again = g.Mark();
            g.Do(() => trail.Add($"round{++rounds}"));
            // The value reads rounds through a lambda on each pass. After round1, 1 < 2 jumps back
            // to the mark; after round2, 2 < 2 is false and the graph falls through to the next
            // branch.
            g.If(new GraphValue(_ => rounds) < 2, () => g.GoTo(again));
            g.If(new GraphCondition(_ => false), () => Note(g, "then"), () => Note(g, "otherwise"));
            Note(g, "after").End("Done");
        });

        Assert.Equal("round1 round2 otherwise after end:Done", Trail);
    }

    [Fact]
    public void Only_the_current_node_can_continue_the_graph()
    {
        var first = new Held();
        var second = new Held();
        var graph = Start(g => g.Then(first).Then(second).End("Done"));

        first.Release();
        // The second release comes from a node that the graph has already left, so it must not
        // push the graph past second.
        first.Release();
        Assert.Same(second, graph.CurrentNode);

        graph.Abort("any");
        second.Release();
        Assert.Equal("failed:any", Trail);
    }

    [Fact]
    public void A_restart_skips_staging_and_actions_and_its_triggers_fire_once()
    {
        var held = new Held();
        var graph = Start(g =>
        {
            Note(g, "intro").Stage(DelayEffect(0.1f)).Then(held).OnExit(() => Note(g, "exit"));
            g.If(GraphQueries.IsRestarted, () => g.End("Again"), () => g.End("Once"));
        });
        // Ten frames let the 0.1 s delay finish, so that the graph is waiting in held when it is
        // aborted.
        game.Frames(10);

        graph.Abort("switch");
        graph.RestartGraph();
        game.Frame();
        held.Release();

        // The restart passes over the intro note and the delay and waits in held again. The exit
        // note appears once although held was entered twice, and IsRestarted now selects the Again
        // branch.
        Assert.Equal("intro failed:switch exit end:Again", Trail);
    }

    [Fact]
    public void Endless_restart_loop_fails()
    {
        var graph = Start(g =>
        {
            var again = g.Mark();
            g.Stage(DelayEffect(1)).GoTo(again);
        });

        // A restart does not wait for stagings, so this loop has nothing left to pause it. The
        // graph has to end with a failure instead of spinning forever.
        graph.RestartGraph();
        game.Frame();

        Assert.Equal($"failed:{GraphTexts.Failed}", Trail);
        game.Log.Clear();
    }

    [Fact]
    public void An_exception_fails_the_graph_and_ends_its_waits()
    {
        var held = new Held();
        Start(g => g.Then(held).Do(() => throw new InvalidOperationException()).End("Done"));
        held.Lasting.OnEnd(() => trail.Add("released"));

        held.Release();

        // The lifetime of the held node ends before the failure is reported, and the exception
        // does not escape from Release.
        Assert.Equal($"released failed:{GraphTexts.Failed}", Trail);
        game.Log.Clear();
    }

    [Fact]
    public void Transition_effects_use_real_time_and_groups_last_as_long_as_the_longest()
    {
        game.Host.Clock.TimeScale = 0.1f;
        Start(g => g
            .Stage(
                ConcurrentEffectsRunner(), SequentialEffectRunner(), ConcurrentEffectsRunner(DelayEffect(1), DelayEffect(2)), DelayEffect(0.5f))
            .End("Done"));

        // Empty groups take no time, the concurrent group takes max(1, 2) = 2 s and the delay 0.5
        // s, in sequence 2.5 s. That falls between the two checks at about 60 frames a second;
        // time scaled by 0.1 would need ten times as long.
        game.Frames(145);
        Assert.Empty(trail);
        game.Frames(12);
        Assert.Equal("end:Done", Trail);
    }

    [Fact]
    public void Interrupt_reverts_slow_motion_and_screen_effects()
    {
        container.Signals.Subscribe<ToggleSSFXInstanceSignal>(toggle => trail.Add($"eyes:{toggle.IsEnabled}"));
        container.Signals.Subscribe<RemoveTimeScaleEffect>(() => trail.Add("normal"));
        var graph = Start(g => g.Stage(TimescaleChangeEffect(0.5f, 5), EyesClosedEffect()).End("Done"));

        graph.CleanUpGraph();
        // Waiting beyond the five seconds of slow motion shows that the cleaned-up graph neither
        // reverts a second time nor reaches its end.
        game.Frames(400);

        Assert.Equal("eyes:True normal eyes:False", Trail);
    }

    /// <summary>
    /// The quotient is cut towards zero, so -7 / 2 gives -3. Plain C# division would throw for the
    /// other two rows: a zero divisor gives 0 here, and int.MinValue / -1, which overflows, stays
    /// int.MinValue. Constants need no graph, hence the null.
    /// </summary>
    [Theory]
    [InlineData(-7, 2, -3)]
    [InlineData(5, 0, 0)]
    [InlineData(int.MinValue, -1, int.MinValue)]
    public void Division_never_throws(int a, int b, int expected) => Assert.Equal(expected, ((GraphValue)a / b).GetIntValue(null!));

    /// <summary>
    /// A fact of 1 selects the second graph; being non-zero is not enough, as 2 and -1 select the
    /// first.
    /// </summary>
    [Theory]
    [InlineData(1, "second")]
    [InlineData(2, "first")]
    [InlineData(-1, "first")]
    public void Fact_selects_the_graphs_around_an_encounter(int value, string expected)
    {
        var storage = new InjectGraphsStorage(7, new("first", (_, _) => { }), new("second", (_, _) => { }));
        Assert.Equal(expected, storage.GetGraph(new FactDatabase(new Dictionary<int, int> { [7] = value })).Name);
    }

    private GraphBuilder Note(GraphBuilder g, string word) => g.Do(() => trail.Add(word));

    /// <summary>
    /// Both callbacks are attached before StartGraph, because a graph without waits can reach its
    /// end before this method returns.
    /// </summary>
    private EventGraph Start(Action<GraphBuilder> wire)
    {
        var graph = new GraphAsset<EventGraph>("test", wire).Copy();
        graph.AddOnGraphEndAction((exit, _) => trail.Add("end:" + exit));
        graph.Failed += term => trail.Add("failed:" + term);
        graph.BuildGraph(container);
        graph.StartGraph();
        game.Frame();
        return graph;
    }

    /// <summary>
    /// Does nothing on entry, so the graph stays here until a test calls Release.
    /// </summary>
    private sealed class Held : StepNode
    {
        public override void EnterNode()
        {
        }

        public void Release() => MoveOn();
    }
}
