using MorvaneWorld.Content.Dialogues;
using MorvaneWorld.Content.Story;

namespace MorvaneWorld.Content.Investigations;

/// <summary>A clickable object with lines. When the last line has ended, it counts as found and is no longer highlighted.</summary>
public sealed class Clue(string name, Wording title, Piece piece) : Lines<Clue>
{
    public string Name => name;

    public Wording Title => title;

    public Piece Piece => piece;

    public bool IsNeeded { get; private set; }

    internal bool IsLocked { get; private set; }

    internal bool IsRepeatable { get; private set; }

    /// <summary>Marks the clue as required: it has another colour, and the end button stays hidden until it has been found.</summary>
    public Clue Needed() => Changed(() => IsNeeded = true);

    /// <summary>The clue is visible, but cannot be clicked until another clue has unlocked it.</summary>
    public Clue Locked() => Changed(() => IsLocked = true);

    /// <summary>The clue can be clicked repeatedly.</summary>
    public Clue Repeats() => Changed(() => IsRepeatable = true);

    private Clue Changed(Action change)
    {
        change();
        return this;
    }
}
