namespace MorvaneWorld.World;

/// <summary>The map as those see it who only want to know where things are.</summary>
public interface IMapModule
{
    /// <summary>False until the first map has loaded. Before that there is nothing to convert with.</summary>
    bool Initialized { get; }

    /// <summary>That of the normal map; none before the module has started.</summary>
    IMapsService? MapsService { get; }

    /// <summary>The world's middle has moved: add this to every point of the world that is kept.</summary>
    event Action<Vector3>? MapOriginChanged;

    /// <summary>Moves the world's middle there, if the player has come far enough for it.</summary>
    void TryMoveFloatingOrigin(Vector3 newOrigin);

    /// <summary>Height of the roofs over a point or within a margin of it; 0 under the open sky.</summary>
    float RoofAt(Vector3 point, float margin) => 0;

    /// <summary>Like <see cref="RoofAt"/>, but trees, lanterns and all else that hides a figure count too.</summary>
    float TopAt(Vector3 point, float margin) => RoofAt(point, margin);
}
