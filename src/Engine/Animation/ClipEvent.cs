namespace MorvaneWorld.Engine.Animation;

/// <summary>
/// Something that happens at a moment of a clip: a method of this name is called on the components beside the animator,
/// with the argument if it takes one. Or, in animators written for one place, an action.
/// </summary>
public sealed record ClipEvent(float Time, string Method, object? Argument = null)
{
    public Action? Action { get; init; }
}
