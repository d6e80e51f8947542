namespace MorvaneWorld.Core;

/// <summary>
/// Makes a public method a command of the developer console. It is called on the bound instance of its class, and its result is printed.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CommandAttribute(string name, string description = "") : Attribute
{
    public string Name { get; } = name;

    public string Description { get; } = description;
}
