namespace MorvaneWorld.Dialogues;

/// <summary>Copies the rotation of a bone to another one after the animation.</summary>
/// <param name="offset">Euler angles.</param>
public sealed class RotationMirror(Transform source, Transform target, Vector3 offset = default) : Component
{
    protected override void OnLateUpdate() => target.Rotation = source.Rotation * Rotation.Euler(offset);
}
