using MorvaneWorld.Dialogues;
using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.Graphs;
using MorvaneWorld.Platform;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>What can be written in a talk, behind a reply, in a branch or at a clue. Branches that do not end run together again.</summary>
public abstract class Lines<TSelf>
    where TSelf : Lines<TSelf>
{
    private readonly List<Step> steps = [];

    public IReadOnlyList<Step> Steps => steps;

    private LineStep LastLine => steps.LastOrDefault() as LineStep ?? throw new InvalidOperationException("This must follow a line.");

    /// <summary>A line with its phrase, murmur, blinking and gaze. Cues add the acting.</summary>
    public TSelf Say(string english, string german, params Cue[] cues) => Add(new LineStep(new(new(english, german)), false, cues));

    /// <summary>A line of the second character; its cues are theirs.</summary>
    public TSelf Second(string english, string german, params Cue[] cues) => Add(new LineStep(new(new(english, german)), true, cues));

    /// <summary>The last line, as it is said to a female player.</summary>
    public virtual TSelf ToWoman(string english, string german)
    {
        LastLine.Words = LastLine.Words with { ToWoman = new(english, german) };
        return (TSelf)this;
    }

    /// <summary>Any clip, some seconds into the last line. It goes on the track for its kind.</summary>
    public TSelf With(float at, SequenceClip clip)
    {
        LastLine.Cues.Add(Cue.Of(clip).At(at));
        return (TSelf)this;
    }

    /// <summary>What the player can answer to the last line. At most four should be on offer at once.</summary>
    public TSelf Ask(params Answer[] replies)
    {
        LastLine.Answers.AddRange(replies);
        return (TSelf)this;
    }

    public TSelf Set(int fact, GraphValue value) => Do(g => g.SetFact(fact, value));

    /// <summary>Any action verb of the graphs: <c>.Do(g => g.SetTrackedQuest(110))</c>.</summary>
    public TSelf Do(Action<GraphBuilder> actions) => Add(new WiringStep(wiring => actions(wiring.Builder)));

    public TSelf If(IValueChecker condition, Passage then, Passage? otherwise = null) => Add(new WiringStep(
        wiring => wiring.Builder.If(condition, () => wiring.Wire(then.Steps), () => wiring.Wire(otherwise?.Steps ?? [])),
        [.. then.Steps, .. otherwise?.Steps ?? []]));

    /// <summary>A place to come back to.</summary>
    public TSelf Label(string name) => Add(new WiringStep(wiring => wiring.Labels[name] = wiring.Builder.Mark()));

    public TSelf BackTo(string label) => Add(new WiringStep(wiring => wiring.Builder.GoTo(
        wiring.Labels.GetValueOrDefault(label) ?? throw new InvalidOperationException($"{wiring.Play.Name} has no label \"{label}\" above."))));

    /// <summary>Ends the talk here. The exit matters only to a talk that includes this one.</summary>
    public TSelf End(string exit = Screenplay.DefaultExit) => Add(new WiringStep(wiring => wiring.Builder.End(exit)));

    /// <summary>Plays another talk of the same people here. Exits without a passage simply go on.</summary>
    public TSelf Include(TalkScript talk, params (string Exit, Passage Then)[] exits) => Add(new WiringStep(
        wiring =>
        {
            var node = wiring.Builder.Fork(new SubDialogNode(talk.Graph.Copy()));
            foreach (var (exit, then) in exits)
                wiring.Builder.From(node.Exit(exit), () => wiring.Wire(then.Steps));
            foreach (var port in node.Ports.Where(port => !exits.Any(named => named.Exit == port.Name)))
                wiring.Builder.From(port);
        },
        exits.SelectMany(exit => exit.Then.Steps)));

    /// <summary>Puts an object at the character's feet until the talk ends. Offset its model inside the template; +z is behind them.</summary>
    public TSelf Place(NamedTemplate thing) => Add(new WiringStep(wiring => wiring.Builder.Then(new SpawnStaticObject(thing.Name)))
    {
        Asset = (AssetsPaths.GetDialogStaticObjectPath(thing.Name), thing.Template),
    });

    private TSelf Add(Step step)
    {
        steps.Add(step);
        return (TSelf)this;
    }
}

/// <summary>Some lines for a branch.</summary>
public sealed class Passage : Lines<Passage>;
