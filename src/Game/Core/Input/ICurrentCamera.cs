namespace MorvaneWorld.Core;

/// <summary>The camera through which the player sees the world at the moment.</summary>
public interface ICurrentCamera
{
    Camera CurrentCamera { get; }
}
