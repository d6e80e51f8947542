namespace MorvaneWorld.World;

/// <summary>Conversion of positions and height queries on the map.</summary>
public interface IMapModule
{
    /// <summary>False until the first map has loaded. Positions cannot be converted before.</summary>
    bool Initialized { get; }

    /// <summary>The normal map's service. Null before the module has started.</summary>
    IMapsService? MapsService { get; }

    /// <summary>Raised when the world's origin has moved. Add the offset to all stored world positions.</summary>
    event Action<Vector3>? MapOriginChanged;

    /// <summary>Moves the world's origin to this position if the player is far enough from the current one.</summary>
    void TryMoveFloatingOrigin(Vector3 newOrigin);

    /// <summary>Adds an object that is hidden while senses mode shows another map.</summary>
    void AddNormalMapGameObject(SceneObject added)
    {
    }

    /// <summary>Whether the ground around a point is shown, which takes seconds after a jump to a distant place.</summary>
    bool HasGroundAt(Vector3 point) => true;

    /// <summary>Returns the height of roofs within a margin of a point, or 0 if there are none.</summary>
    float RoofAt(Vector3 point, float margin) => 0;

    /// <summary>Like <see cref="RoofAt"/>, but includes trees, lanterns and everything else that can hide a figure.</summary>
    float TopAt(Vector3 point, float margin) => RoofAt(point, margin);
}
