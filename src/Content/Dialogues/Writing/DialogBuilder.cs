/*
 * Turns the steps of a script into localisation terms, sequence assets and graph nodes. The
 * constructor flattens the nested steps into one list of lines, and a line's position in it
 * determines its keys and asset paths. Terms, AddTo and Wire all derive their names from that
 * list, which is how a node finds its text and its sequences. Wire hands the steps to Wiring, and
 * WireLine creates the node for a single line and has Wiring continue with the steps of each
 * answer.
 */
using MorvaneWorld.Content.People;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Graphs;
using DialogNode = MorvaneWorld.Dialogues.DialogNode;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>Creates the terms, sequences and nodes for a list of steps. Lines are numbered in order.</summary>
public sealed class DialogBuilder
{
    public const string DefaultExit = "End";

    private const string PlayerNameTerm = "DIALOGS/NAMES/PLAYER";

    private readonly CastMember? speaker;
    private readonly CastMember? second;
    private readonly IReadOnlyList<Step> steps;
    private readonly List<LineStep> lines;

    /// <param name="name">A unique name.</param>
    /// <param name="speaker">Null for lines without a visible speaker, as for clues.</param>
    public DialogBuilder(string name, IReadOnlyList<Step> steps, CastMember? speaker = null, CastMember? second = null)
    {
        Name = name;
        this.steps = steps;
        this.speaker = speaker;
        this.second = second;
        // A step comes before its inner steps, and a line that occurs repeatedly is kept once,
        // with one number. Inserting a line shifts the numbers of those after it, and with them
        // their terms and paths.
        lines = [.. WithInner(steps).OfType<LineStep>().Distinct()];
        // Fails early, because the code below relies on a second character wherever a line or a
        // cue needs one.
        if (second is null && lines.Find(line => line.IsSecondSpeaker || line.Cues.Exists(cue => cue.IsListeners)) is { } lost)
            throw new InvalidOperationException($"{name} has no second character for \"{lost.Words.Text.English}\".");
    }

    public string Name { get; }

    /// <summary>
    /// A line gives one term, or two if it has a text for women, followed by the terms of its
    /// further messages and its answers.
    /// </summary>
    public IEnumerable<(string Term, Wording Text)> Terms => lines.SelectMany(line => TermsOf(line.Words, Key(line))
        .Concat(line.More.Select((text, index) => (MoreKey(line, index), text)))
        .Concat(line.Answers.SelectMany((answer, index) => TermsOf(answer.Words, Key(line, index)))));

    public void AddTo(AssetTable table)
    {
        foreach (var line in lines)
        {
            // Without a text for women there is only the male sequence. The node's
            // GenderSpecificTimeline uses the same condition, so the two must agree. A line with
            // both texts and two characters gets four sequences.
            foreach (var gender in line.Words.ToWoman is null ? [Gender.Male] : (Gender[])[Gender.Male, Gender.Female])
            {
                AddSequence(table, line, gender, isSecond: false);
                if (second is not null)
                    AddSequence(table, line, gender, isSecond: true);
            }
        }

        foreach (var step in WithInner(steps).OfType<WiringStep>())
        {
            // Several steps can share an asset, such as a prop that is used twice, so an address
            // that is already in the table is skipped.
            if (step.Asset is var (address, template) && !table.Contains(address))
                table.AddTemplate(address, template);
        }
    }

    /// <summary>Adds the nodes to a graph that derives from <see cref="BaseDialogGraph"/>. Paths without an end remain open.</summary>
    public GraphBuilder Wire(GraphBuilder g)
    {
        new Wiring(g, this).Wire(steps);
        return g;
    }

    /// <summary>
    /// An answer without a condition or Once is always available, so the port for "no response" is
    /// then marked as a dead end. Otherwise the talk continues from that port when all answers are
    /// hidden.
    /// </summary>
    internal void WireLine(LineStep line, Wiring wiring)
    {
        var g = wiring.Builder;
        // The constructor has ensured that the second character exists if a line is theirs. Null
        // stands for the main speaker.
        var speakerTerm = line.IsPlayers ? PlayerNameTerm : line.IsSecondSpeaker ? DialogCast.NameTerm(second!) : null;
        var node = g.Fork(new DialogNode
        {
            Name = $"\"{line.Words.Text.English}\"",
            MessageComponents =
            [
                Statement(line.Words, Key(line)) with { SpeakerTerm = speakerTerm },
                .. line.More.Select((_, index) => new StatementComponent(MoreKey(line, index)) { SpeakerTerm = speakerTerm }),
            ],
            UseGlobalTags = true,
            GenderSpecificTimeline = line.Words.ToWoman is not null,
            SequencePath = SequencePath(line, isSecond: false),
            SubTimelineSequencePath = second is null ? "" : SequencePath(line, isSecond: true),
        });
        foreach (var (index, answer) in line.Answers.Index())
        {
            // Declared inside the loop, so that each answer has its own flag. Wiring the steps
            // again starts with new flags.
            var wasChosen = false;
            // A missing condition counts as met. The flag is read at each check, so a choice takes
            // effect when the dialogue returns to the line.
            var isOffered = new GraphCondition(graph => !wasChosen && (answer.Condition?.HasDesiredValue(graph) ?? true));
            if (answer.IsOnce)
                g.On(new OnResponseSelectionTriggerNode(node, index), () => g.Do(() => wasChosen = true));
            g.From(node.AddResponse(new(Statement(answer.Words, Key(line, index))), isOffered), () => wiring.Wire(answer.Steps));
        }

        // The port is used if no response is offered.
        if (line.Answers.Exists(answer => answer is { Condition: null, IsOnce: false }))
            node.FollowingNode.IsDeadEnd = true;
        else
            g.From(node.FollowingNode);
    }

    private static IEnumerable<Step> WithInner(IEnumerable<Step> some) => some.SelectMany(step => WithInner(step.Inner).Prepend(step));

    private static IEnumerable<(string, Wording)> TermsOf(Utterance words, string key) =>
        words.ToWoman is null ? [(key, words.Text)] : [(key + "_M", words.Text), (key + "_F", words.ToWoman)];

    private static StatementComponent Statement(Utterance words, string key) => words.ToWoman is null ? new(key) : new(key + "_M", true);

    private string Key(LineStep line) => $"DIALOGS/{Name.ToUpperInvariant()}/{lines.IndexOf(line) + 1}";

    /// <summary>
    /// For the name "demo", the first answer of the second line gets "DIALOGS/DEMO/2/REPLY_1", with
    /// _M or _F appended if it has a text for women.
    /// </summary>
    private string Key(LineStep line, int answer) => $"{Key(line)}/REPLY_{answer + 1}";

    /// <summary>
    /// Further messages have one text for all players, so these keys get no gender suffix.
    /// </summary>
    private string MoreKey(LineStep line, int message) => $"{Key(line)}/MORE_{message + 1}";

    private string SequencePath(LineStep line, bool isSecond) =>
        $"{AssetsPaths.ROOT}/story/dialogs/{Name}/sequences/{lines.IndexOf(line) + 1}{(isSecond ? "_second" : "")}.prefab";

    /// <summary>The template calculates the duration for each copy, because it depends on the text in the current language.</summary>
    private void AddSequence(AssetTable table, LineStep line, Gender gender, bool isSecond)
    {
        // The suffix must match the keys from TermsOf, as the sequence looks up its text by this
        // term.
        var term = line.Words.ToWoman is null ? Key(line) : LocalizationHelper.TransformTermForGender(Key(line) + "_M", gender);
        // In the second character's sequence the roles are swapped, so that each is the actor of
        // their own. Either can be null.
        var (actor, partner) = isSecond ? (second, speaker) : (speaker, second);
        table.AddTemplate(
            AssetsPaths.TransformTimelinePathForGender(SequencePath(line, isSecond), gender),
            () => new LineSequenceBuilder(line, [Texts.Translate(term), .. line.More.Select((_, index) => Texts.Translate(MoreKey(line, index)))],
                actor, partner, isSecond).Build(term));
    }
}
