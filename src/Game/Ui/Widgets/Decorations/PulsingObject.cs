/*
 * Supplies the swing of its base class with two scale factors and applies each value equally to
 * all three axes of its own transform.
 */
namespace MorvaneWorld.Ui;

/// <summary>An element that pulsates.</summary>
public sealed class PulsingObject : SwingingObject
{
    public float GrowthBound { get; init; } = 1.1f;

    public float ShrinkBound { get; init; } = 0.9f;

    protected override (float First, float Second) Ends => (GrowthBound, ShrinkBound);

    public void StartPulsing() => Start();

    public void StopPulsing() => Stop();

    protected override void Show(float value) => Transform.LocalScale = new Vector3(value);
}
