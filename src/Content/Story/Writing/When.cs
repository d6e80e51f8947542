/*
 * Builds facts that compare the value stored under an id, for use as visibility conditions.
 */
using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Story;

/// <summary>Conditions for journal pages.</summary>
public static class When
{
    public static Fact Is(int fact, int value = 1) => new(fact, Operator.Equal, value);

    public static Fact AtLeast(int fact, int value) => new(fact, Operator.GreaterOrEqualTo, value);
}
