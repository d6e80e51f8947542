namespace MorvaneWorld.Engine.Animation;

public enum ParameterKind
{
    Float,
    Bool,

    /// <summary>Like a bool, but reset by the transition that it starts.</summary>
    Trigger,
}

public sealed record AnimatorParameter(string Name, ParameterKind Kind, float Default = 0f);
