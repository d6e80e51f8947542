using System.Numerics;
using MorvaneWorld.Engine.Drawing;

namespace MorvaneWorld.Tests.Engine.Drawing;

public class MeshSimplifierTests
{
    [Fact]
    public void Small_version_has_fewer_triangles_but_the_same_shape_colours_and_bones()
    {
        var builder = new MeshBuilder { Color = Color.Black };
        builder.Sphere(Vector3.Zero, 1, sides: 60);
        builder.Color = Color.White;
        builder.Box(new(0, 6, 0), new(0.3f, 10, 0.01f));
        var mesh = builder.Build("figure");
        var weights = Array.ConvertAll(mesh.Vertices, vertex => BoneWeight.Single(vertex.Position.Y > 1 ? 1 : 0));
        mesh.SetBones(weights, [new("hips", -1, Matrix4x4.Identity), new("horn", 0, Matrix4x4.Identity)]);

        var small = mesh.Small;

        Assert.InRange(small.Indices.Length, 300, mesh.Indices.Length / 2);
        Assert.Equal(0, Vector3.Distance(mesh.Bounds.Min, small.Bounds.Min), 0.2f);
        Assert.Equal(0, Vector3.Distance(mesh.Bounds.Max, small.Bounds.Max), 0.2f);
        Assert.Equal(mesh.Bones, small.Bones);
        Assert.Same(small, mesh.Small);
        // The thin box keeps both of its large sides.
        var horn = small.Indices.Where(index => small.Weights[index].Bone0 == 1).Select(index => small.Vertices[index]).ToList();
        Assert.All(horn, vertex => Assert.Equal(Color.White.ToBytes(), vertex.Color));
        Assert.Contains(horn, vertex => vertex.Normal.Z > 0.9f);
        Assert.Contains(horn, vertex => vertex.Normal.Z < -0.9f);
    }
}
