namespace MorvaneWorld.Poi;

/// <summary>Enlarges a figure that is far from the camera, so that it can still be recognised.</summary>
public sealed class DistantFigure(Transform camera) : Component
{
    /// <summary>Distance in metres up to which figures keep their size. More than that of anything in range at the initial zoom.</summary>
    private const float FullSizeDistance = 260;

    /// <summary>0 would be the natural perspective; with 1, a figure would have the same size in the picture at every distance.</summary>
    private const float Compensation = 0.6f;

    private const float LargestFactor = 1.6f;

    private Vector3 size;

    public static float FactorAt(float distance) =>
        Math.Clamp(MathF.Pow(distance / FullSizeDistance, Compensation), 1, LargestFactor);

    protected override void OnCreated() => size = Transform.LocalScale;

    protected override void OnUpdate() =>
        Transform.LocalScale = size * FactorAt(Vector3.Distance(camera.Position, Transform.Position));
}
