namespace MorvaneWorld.Core;

/// <summary>The camera that currently renders the world.</summary>
public interface ICurrentCamera
{
    Camera CurrentCamera { get; }
}
