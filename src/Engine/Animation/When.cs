/*
 * Pairs a parameter name with a test of that parameter's float value, for use as one condition of
 * a state transition. The factories and the string conversion fill in the test, and Holds
 * evaluates it on the value it is given.
 */
namespace MorvaneWorld.Engine.Animation;

/// <summary>The condition of a transition. A plain string means "this trigger or bool is set".</summary>
public readonly record struct When(string Parameter, When.Test Kind, float Value = 0f)
{
    public enum Test
    {
        Set,
        NotSet,
        Above,
        Below,
    }

    internal int Hash { get; } = Animator.Hash(Parameter);

    public static When Is(string parameter) => new(parameter, Test.Set);

    public static When Not(string parameter) => new(parameter, Test.NotSet);

    public static When Above(string parameter, float value) => new(parameter, Test.Above, value);

    public static When Below(string parameter, float value) => new(parameter, Test.Below, value);

    public static implicit operator When(string parameter) => Is(parameter);

    /// <summary>
    /// Bools and triggers count as set at any value but 0. Above and Below are strict, so a limit
    /// of 2 fails both at exactly 2.
    /// </summary>
    internal bool Holds(float value) => Kind switch
    {
        Test.Set => value != 0f,
        Test.NotSet => value == 0f,
        Test.Above => value > Value,
        _ => value < Value,
    };
}
