namespace MorvaneWorld.Engine;

/// <summary>
/// Explicit values for what an object needs. Each is used once, by the first parameter or marked field of a matching type.
/// </summary>
internal sealed class Arguments(object[] values)
{
    private readonly bool[] taken = new bool[values.Length];

    public object? Take(Type type)
    {
        for (var i = 0; i < values.Length; i++)
        {
            if (taken[i] || !type.IsInstanceOfType(values[i]))
                continue;
            taken[i] = true;
            return values[i];
        }

        return null;
    }
}
