namespace MorvaneWorld.Engine.Animation;

/// <summary>
/// An event at a time of a clip. It calls the method of this name on the components beside the animator, with the argument if the method
/// takes one; animators written for a single object may pass an action instead.
/// </summary>
public sealed record ClipEvent(float Time, string Method, object? Argument = null)
{
    public Action? Action { get; init; }
}
