using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Story;

namespace MorvaneWorld.Content.Investigations;

/// <summary>Something to click, with the lines that follow. When they have run out, it counts as found and stops glowing.</summary>
public sealed class Clue(string name, Wording title, Piece piece) : Lines<Clue>
{
    public string Name => name;

    public Wording Title => title;

    public Piece Piece => piece;

    public bool IsNeeded { get; private set; }

    internal bool IsLocked { get; private set; }

    internal bool IsRepeatable { get; private set; }

    /// <summary>It glows in another colour, and the end button waits for it.</summary>
    public Clue Needed() => Changed(() => IsNeeded = true);

    /// <summary>It can be seen, but clicked only after another clue has opened it.</summary>
    public Clue Locked() => Changed(() => IsLocked = true);

    /// <summary>It can be clicked again.</summary>
    public Clue Repeats() => Changed(() => IsRepeatable = true);

    private Clue Changed(Action change)
    {
        change();
        return this;
    }
}
