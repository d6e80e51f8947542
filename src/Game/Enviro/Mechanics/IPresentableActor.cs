namespace MorvaneWorld.Enviro;

/// <summary>On the model of a character that a <see cref="Presentation"/> may show.</summary>
public interface IPresentableActor
{
    /// <summary>Looks at the viewer and holds the named props, until the model is destroyed.</summary>
    void Present(Transform viewer, IReadOnlyList<string> props);
}
