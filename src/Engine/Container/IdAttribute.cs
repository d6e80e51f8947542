namespace MorvaneWorld.Engine;

/// <summary>Resolves the parameter from the binding with this id.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class IdAttribute(object id) : Attribute
{
    public object Id { get; } = id;
}
