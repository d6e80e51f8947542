namespace MorvaneWorld.Engine;

/// <summary>Values given by hand to a constructor or <c>Construct</c>; each is taken once, by the first parameter it fits.</summary>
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
