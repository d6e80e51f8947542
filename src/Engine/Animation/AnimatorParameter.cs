namespace MorvaneWorld.Engine.Animation;

public enum ParameterKind
{
    Float,
    Bool,

    /// <summary>Stays set until a change of state uses it.</summary>
    Trigger,
}

public sealed record AnimatorParameter(string Name, ParameterKind Kind, float Default = 0f);
