namespace MorvaneWorld.Enviro;

/// <summary>Placed on the model of a character that a <see cref="Presentation"/> can show.</summary>
public interface IPresentableActor
{
    /// <summary>Makes the character look at the viewer and hold the given props, until the model is destroyed.</summary>
    void Present(Transform viewer, IReadOnlyList<string> props);
}
