using MorvaneWorld.Dialogues;
using MorvaneWorld.Engine.Timelines;
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>
/// The steps that dialogues, responses, branches and clues can contain. Branches that do not end continue after the branch.
/// </summary>
public abstract class Lines<TSelf>
    where TSelf : Lines<TSelf>
{
    private readonly List<Step> steps = [];

    public IReadOnlyList<Step> Steps => steps;

    private LineStep LastLine => steps.LastOrDefault() as LineStep ?? throw new InvalidOperationException("This must follow a line.");

    /// <summary>Adds a line with a phrase, voice, blinking and gaze. Cues add further animations.</summary>
    public TSelf Say(string english, string german, params Cue[] cues) => Add(new LineStep(new(new(english, german)), false, cues));

    /// <summary>Adds a line of the second character. Its cues apply to that character.</summary>
    public TSelf Second(string english, string german, params Cue[] cues) => Add(new LineStep(new(new(english, german)), true, cues));

    /// <summary>Adds a thought of the player, under their own name. For clues, where other lines have the name of the thing.</summary>
    public TSelf Thinks(string english, string german, params Cue[] cues) =>
        Add(new LineStep(new(new(english, german)), false, cues) { IsPlayers = true });

    /// <summary>Sets the text of the last line for female players.</summary>
    public virtual TSelf ToWoman(string english, string german)
    {
        LastLine.Words = LastLine.Words with { ToWoman = new(english, german) };
        return (TSelf)this;
    }

    /// <summary>
    /// Lets the speaker of the last line go on after a pause. Cues of the line last until the end of all its messages.
    /// </summary>
    public TSelf GoesOn(string english, string german)
    {
        LastLine.More.Add(new(english, german));
        return (TSelf)this;
    }

    /// <summary>Adds any clip to the last line, at this time in seconds. Its track is selected by its type.</summary>
    public TSelf With(float at, SequenceClip clip)
    {
        LastLine.Cues.Add(Cue.Of(clip).At(at));
        return (TSelf)this;
    }

    /// <summary>Adds responses to the last line. At most four should be offered at the same time.</summary>
    public TSelf Ask(params Answer[] replies)
    {
        LastLine.Answers.AddRange(replies);
        return (TSelf)this;
    }

    public TSelf Set(int fact, GraphValue value) => Do(g => g.SetFact(fact, value));

    /// <summary>Adds any action of the graphs, such as <c>.Do(g => g.SetTrackedQuest(110))</c>.</summary>
    public TSelf Do(Action<GraphBuilder> actions) => Add(new WiringStep(wiring => actions(wiring.Builder)));

    public TSelf If(IValueChecker condition, Passage then, Passage? otherwise = null) => Add(new WiringStep(
        wiring => wiring.Builder.If(condition, () => wiring.Wire(then.Steps), () => wiring.Wire(otherwise?.Steps ?? [])),
        [.. then.Steps, .. otherwise?.Steps ?? []]));

    /// <summary>Marks a position for <see cref="BackTo"/>.</summary>
    public TSelf Label(string name) => Add(new WiringStep(wiring => wiring.Labels[name] = wiring.Builder.Mark()));

    public TSelf BackTo(string label) => Add(new WiringStep(wiring => wiring.Builder.GoTo(
        wiring.Labels.GetValueOrDefault(label) ?? throw new InvalidOperationException($"{wiring.Dialog.Name} has no label \"{label}\" above."))));

    /// <summary>Ends the dialogue. The exit is only relevant for a dialogue that includes this one.</summary>
    public TSelf End(string exit = DialogBuilder.DefaultExit) => Add(new WiringStep(wiring => wiring.Builder.End(exit)));

    /// <summary>Plays another dialogue with the same characters. Exits without a passage continue with the next step.</summary>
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

    /// <summary>
    /// Places an object at the character's feet until the end of the dialogue. An offset must be part of the template; +z is behind the
    /// character.
    /// </summary>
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

/// <summary>The steps of a branch.</summary>
public sealed class Passage : Lines<Passage>;
