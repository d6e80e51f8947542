/*
 * Supplies the swing of its base class with two horizontal positions and moves Target to each
 * value.
 */
namespace MorvaneWorld.Ui;

/// <summary>An element that bounces horizontally.</summary>
public sealed class BouncingObject : SwingingObject
{
    public required RectTransform Target { get; init; }

    public float BouncedPosition { get; init; } = 50f;

    public float RestPosition { get; init; }

    protected override (float First, float Second) Ends => (BouncedPosition, RestPosition);

    public void StartBouncing() => Start();

    public void StopBouncing() => Stop();

    /// <summary>
    /// Y is set to 0 at each step, so Target keeps no vertical offset.
    /// </summary>
    protected override void Show(float value) => Target.AnchoredPosition = new Vector2(value, 0);
}
