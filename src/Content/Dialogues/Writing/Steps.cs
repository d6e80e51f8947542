using MorvaneWorld.Content.Story;
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>A step of a dialogue. <see cref="DialogBuilder"/> converts it to nodes, terms and sequences.</summary>
public abstract class Step
{
    /// <summary>The steps of all branches.</summary>
    internal virtual IEnumerable<Step> Inner => [];
}

/// <summary>A text, with an optional version for female players.</summary>
public sealed record Utterance(Wording Text, Wording? ToWoman = null);

internal sealed class LineStep(Utterance words, bool isSecondSpeaker, Cue[] cues) : Step
{
    public Utterance Words { get; set; } = words;

    public bool IsSecondSpeaker => isSecondSpeaker;

    /// <summary>Whether the player's own name is shown.</summary>
    public bool IsPlayers { get; init; }

    /// <summary>Further messages of the same line, each after a pause.</summary>
    public List<Wording> More { get; } = [];

    public List<Cue> Cues { get; } = [.. cues];

    public List<Answer> Answers { get; } = [];

    internal override IEnumerable<Step> Inner => Answers.SelectMany(answer => answer.Steps);
}

/// <summary>A step that only adds nodes and connections.</summary>
internal sealed class WiringStep(Action<Wiring> wire, params IEnumerable<Step> inner) : Step
{
    public Action<Wiring> Wire => wire;

    /// <summary>An additional asset that the step needs.</summary>
    public (string Address, Template Template)? Asset { get; init; }

    internal override IEnumerable<Step> Inner => inner;
}

/// <summary>The state while the nodes of a graph are being created.</summary>
internal sealed record Wiring(GraphBuilder Builder, DialogBuilder Dialog)
{
    public Dictionary<string, Node> Labels { get; } = [];

    public void Wire(IEnumerable<Step> steps)
    {
        foreach (var step in steps)
        {
            if (step is LineStep line)
                Dialog.WireLine(line, this);
            else
                ((WiringStep)step).Wire(this);
        }
    }
}
