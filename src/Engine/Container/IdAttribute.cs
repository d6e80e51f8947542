namespace MorvaneWorld.Engine;

/// <summary>The parameter wants what is bound under this id.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class IdAttribute(object id) : Attribute
{
    public object Id { get; } = id;
}
