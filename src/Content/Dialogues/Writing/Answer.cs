using MorvaneWorld.Graphs;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>A response of the player, and the steps that follow it.</summary>
public sealed class Answer(string english, string german) : Lines<Answer>
{
    internal Utterance Words { get; private set; } = new(new(english, german));

    internal IValueChecker? Condition { get; private set; }

    internal bool IsOnce { get; private set; }

    /// <summary>Offers the response only if the condition is met when its line starts.</summary>
    public Answer When(IValueChecker condition)
    {
        Condition = condition;
        return this;
    }

    /// <summary>Hides the response after it has been chosen, if the dialogue returns to its line.</summary>
    public Answer Once()
    {
        IsOnce = true;
        return this;
    }

    /// <summary>If called immediately after the response, sets its own text for female players.</summary>
    public override Answer ToWoman(string english, string german)
    {
        if (Steps.Count > 0)
            return base.ToWoman(english, german);
        Words = Words with { ToWoman = new(english, german) };
        return this;
    }
}
