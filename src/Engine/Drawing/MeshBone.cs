namespace MorvaneWorld.Engine.Drawing;

/// <param name="Parent">Index of the parent bone; −1 for a root.</param>
/// <param name="BindPose">Transformation from mesh space to bone space in the rest pose.</param>
public readonly record struct MeshBone(string Name, int Parent, Matrix4x4 BindPose);
