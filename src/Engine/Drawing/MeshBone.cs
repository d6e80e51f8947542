using System.Numerics;

namespace MorvaneWorld.Engine.Drawing;

/// <param name="Parent">Number of the bone it hangs on; −1 for a root.</param>
/// <param name="BindPose">The way from the mesh's space into the bone's own, at rest.</param>
public readonly record struct MeshBone(string Name, int Parent, Matrix4x4 BindPose);
