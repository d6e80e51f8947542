using MorvaneWorld.Content.People;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>The words that a scene is written in; import them with <c>using static</c>. "docs/dialogue.md" shows how.</summary>
public static partial class Talks
{
    /// <summary>Begins the lines of a branch: <c>.If(condition, Then.Say(…))</c>.</summary>
    public static Passage Then => new();

    /// <param name="name">Unique, in snake case.</param>
    /// <param name="second">Stands beside the speaker, and says what is written with <c>.Second(…)</c>.</param>
    public static TalkScript Talk(string name, CastMember speaker, CastMember? second = null) => new(name, speaker, second);

    public static Answer Reply(string english, string german) => new(english, german);

    /// <summary>Gives a cue to the character who does not say this line.</summary>
    public static Cue Listener(Cue cue) => cue.ForListener();
}
