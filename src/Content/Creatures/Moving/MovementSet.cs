namespace MorvaneWorld.Content.Creatures.Moving;

/// <summary>All movements of one kind of skeleton, and which of its bones are legs.</summary>
public sealed class MovementSet
{
    private readonly Dictionary<string, Movement> movements = new(StringComparer.Ordinal);

    public List<Limb> Limbs { get; } = [];

    public IEnumerable<Movement> Movements => movements.Values;

    public Movement? Find(string name) => movements.GetValueOrDefault(name);

    /// <summary>A later movement takes the place of an earlier one of its name.</summary>
    public void Add(Movement movement) => movements[movement.Name] = movement;

    public void Add(MovementSet other)
    {
        foreach (var movement in other.Movements)
            Add(movement);
        Limbs.AddRange(other.Limbs);
    }
}

/// <summary>A leg: two bones that bend between them so that the third, its foot, stays where it should.</summary>
public readonly record struct Limb(string Upper, string Lower, string Foot);
