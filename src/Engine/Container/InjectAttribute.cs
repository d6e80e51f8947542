namespace MorvaneWorld.Engine;

/// <summary>
/// The container fills the field when it injects the object, before any <c>Construct</c> method runs. On a property it is written
/// <c>[field: Inject]</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class InjectAttribute : Attribute;
