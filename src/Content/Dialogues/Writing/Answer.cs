using MorvaneWorld.Graphs;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>Something that the player can say, with what follows it.</summary>
public sealed class Answer(string english, string german) : Lines<Answer>
{
    internal Utterance Words { get; private set; } = new(new(english, german));

    internal IValueChecker? Condition { get; private set; }

    internal bool IsOnce { get; private set; }

    /// <summary>Hidden unless the condition holds when its line begins.</summary>
    public Answer When(IValueChecker condition)
    {
        Condition = condition;
        return this;
    }

    /// <summary>Hidden once it has been chosen, when the talk comes back to its line.</summary>
    public Answer Once()
    {
        IsOnce = true;
        return this;
    }

    /// <summary>Directly behind the reply, it is the female player's own wording.</summary>
    public override Answer ToWoman(string english, string german)
    {
        if (Steps.Count > 0)
            return base.ToWoman(english, german);
        Words = Words with { ToWoman = new(english, german) };
        return this;
    }
}
