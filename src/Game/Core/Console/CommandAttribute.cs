namespace MorvaneWorld.Core;

/// <summary>
/// Makes a public method a command of the developer console. It runs on the instance that is bound for its class; what it
/// returns is printed.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CommandAttribute(string name, string description = "") : Attribute
{
    /// <summary>The word that is typed.</summary>
    public string Name { get; } = name;

    public string Description { get; } = description;
}
