namespace MorvaneWorld.Engine;

/// <summary>Resolves the parameter or marked field from the binding with this id.</summary>
[AttributeUsage(AttributeTargets.Parameter | AttributeTargets.Field)]
public sealed class IdAttribute(object id) : Attribute
{
    public object Id { get; } = id;
}
