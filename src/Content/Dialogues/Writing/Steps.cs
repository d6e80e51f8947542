using MorvaneWorld.Content.Story;
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>One thing that the writer has written down. <see cref="Screenplay"/> makes nodes, terms and sequences of it.</summary>
public abstract class Step
{
    /// <summary>The steps of its branches.</summary>
    internal virtual IEnumerable<Step> Inner => [];
}

/// <summary>Words, with another version for a female player if they need one.</summary>
public sealed record Utterance(Wording Text, Wording? ToWoman = null);

internal sealed class LineStep(Utterance words, bool isSecondSpeaker, Cue[] cues) : Step
{
    public Utterance Words { get; set; } = words;

    public bool IsSecondSpeaker => isSecondSpeaker;

    public List<Cue> Cues { get; } = [.. cues];

    public List<Answer> Answers { get; } = [];

    internal override IEnumerable<Step> Inner => Answers.SelectMany(answer => answer.Steps);
}

/// <summary>Anything that is only wiring.</summary>
internal sealed class WiringStep(Action<Wiring> wire, params IEnumerable<Step> inner) : Step
{
    public Action<Wiring> Wire => wire;

    /// <summary>What it loads by address, beyond the lines' sequences.</summary>
    public (string Address, Template Template)? Asset { get; init; }

    internal override IEnumerable<Step> Inner => inner;
}

/// <summary>One copy of a graph while it is wired.</summary>
internal sealed record Wiring(GraphBuilder Builder, Screenplay Play)
{
    public Dictionary<string, Node> Labels { get; } = [];

    public void Wire(IEnumerable<Step> steps)
    {
        foreach (var step in steps)
        {
            if (step is LineStep line)
                Play.WireLine(line, this);
            else
                ((WiringStep)step).Wire(this);
        }
    }
}
