namespace MorvaneWorld.Tests.Engine.Drawing;

public class BoneBoundsTests
{
    /// <summary>Where a skinned mesh is in the picture is found with these bounds, so nothing of it may lie outside.</summary>
    [Fact]
    public void All_vertices_stay_within_the_moved_bounds_of_their_bones()
    {
        var builder = new MeshBuilder();
        builder.Sphere(new(0, 2, 0), 2, sides: 12);
        var mesh = builder.Build("tail");
        // The upper half bends, and what lies between follows both bones.
        var weights = Array.ConvertAll(mesh.Vertices, vertex =>
        {
            var part = (byte)(255 * Math.Clamp(vertex.Position.Y / 4, 0, 1));
            return new BoneWeight { Bone0 = 0, Weight0 = (byte)(255 - part), Bone1 = 1, Weight1 = part };
        });
        mesh.SetBones(weights, [new("hips", -1, Matrix4x4.Identity), new("tail", 0, Matrix4x4.Identity)]);
        Matrix4x4[] pose = [Matrix4x4.CreateTranslation(3, 0, 0), Matrix4x4.CreateRotationZ(1.5f)];

        var bounds = Bounds.Empty;
        for (var bone = 0; bone < pose.Length; bone++)
            bounds = bounds.Join(mesh.BoneBounds[bone].Transform(pose[bone]));

        foreach (var (vertex, weight) in mesh.Vertices.Zip(weights))
        {
            var position = Vector3.Lerp(
                Vector3.Transform(vertex.Position, pose[0]), Vector3.Transform(vertex.Position, pose[1]), weight.Weight1 / 255f);
            Assert.Equal(position, Vector3.Clamp(position, bounds.Min - new Vector3(0.01f), bounds.Max + new Vector3(0.01f)));
        }
    }
}
