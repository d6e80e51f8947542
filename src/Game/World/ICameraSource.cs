using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.World;

/// <summary>Knows through which camera the player sees the world at the moment.</summary>
public interface ICameraSource
{
    Camera CurrentCamera { get; }
}
