namespace MorvaneWorld.Engine;

/// <summary>The container fills the field or property when it injects the object, before any <c>Construct</c> method runs.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class InjectAttribute : Attribute;
