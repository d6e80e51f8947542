using MorvaneWorld.Content.People;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>Functions for the definition of dialogues, for <c>using static</c>. See "docs/dialogue.md".</summary>
public static partial class Talks
{
    /// <summary>Starts the steps of a branch: <c>.If(condition, Then.Say(…))</c>.</summary>
    public static Passage Then => new();

    /// <param name="name">A unique name in snake case.</param>
    /// <param name="second">An optional second character, who speaks the lines added by <c>.Second(…)</c>.</param>
    public static TalkScript Talk(string name, CastMember speaker, CastMember? second = null) => new(name, speaker, second);

    public static Answer Reply(string english, string german) => new(english, german);

    /// <summary>Applies a cue to the character who does not speak the line.</summary>
    public static Cue Listener(Cue cue) => cue.ForListener();
}
