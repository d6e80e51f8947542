namespace MorvaneWorld.Content.Creatures.Moving;

/// <summary>All movements of one type of skeleton, and its leg bones.</summary>
public sealed class MovementSet
{
    private readonly Dictionary<string, Movement> movements = new(StringComparer.Ordinal);

    public List<Limb> Limbs { get; } = [];

    public IEnumerable<Movement> Movements => movements.Values;

    public Movement? Find(string name) => movements.GetValueOrDefault(name);

    /// <summary>A later movement replaces an earlier one of the same name.</summary>
    public void Add(Movement movement) => movements[movement.Name] = movement;

    public void Add(MovementSet other)
    {
        foreach (var movement in other.Movements)
            Add(movement);
        Limbs.AddRange(other.Limbs);
    }
}

/// <summary>A leg of two bones and a foot. Inverse kinematics bends the two bones so that the foot reaches its target.</summary>
public readonly record struct Limb(string Upper, string Lower, string Foot);
