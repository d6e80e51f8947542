/*
 * Checks Mesh.Simplified, which gives a mesh with fewer triangles. One test builds a figure from a
 * sphere and a thin box, gives it two bones and compares outline, colours, normals and bones of
 * the result. The other simplifies a tiny patch twice, to see when the second pass merges vertices
 * by colour.
 */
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
        // Vertices higher than the top of the sphere, at 1, follow bone 1. The horn's vertices can
        // then be found in the result by their bone, although their indices have changed.
        var weights = Array.ConvertAll(mesh.Vertices, vertex => BoneWeight.Single(vertex.Position.Y > 1 ? 1 : 0));
        mesh.SetBones(weights, [new("hips", -1, Matrix4x4.Identity), new("horn", 0, Matrix4x4.Identity)]);

        var small = mesh.Simplified;

        Assert.InRange(small.Indices.Length, 300, mesh.Indices.Length / 2);
        Assert.Equal(0, Vector3.Distance(mesh.Bounds.Min, small.Bounds.Min), 0.2f);
        Assert.Equal(0, Vector3.Distance(mesh.Bounds.Max, small.Bounds.Max), 0.2f);
        Assert.Equal(mesh.Bones, small.Bones);
        // The result is kept by the mesh, so asking again gives the same instance.
        Assert.Same(small, mesh.Simplified);
        // The thin box keeps both of its large sides.
        var horn = small.Indices.Where(index => small.Weights[index].Bone0 == 1).Select(index => small.Vertices[index]).ToList();
        Assert.All(horn, vertex => Assert.Equal(Color.White.ToBytes(), vertex.Color));
        Assert.Contains(horn, vertex => vertex.Normal.Z > 0.9f);
        Assert.Contains(horn, vertex => vertex.Normal.Z < -0.9f);
    }

    [Theory]
    [InlineData(0xFF808080, 0xFF909090, true)]
    [InlineData(0xFF808080, 0xFF8080FF, false)]
    [InlineData(0xFF808080, 0x80808080, false)]
    public void Simplifying_again_merges_similar_colours_of_the_same_material(uint first, uint second, bool areMerged)
    {
        // The first and last vertices are only 0.1 apart and differ in colour alone, so they are
        // the pair that can merge.
        Vertex[] vertices =
        [
            new(new(0, 0, 0), Vector3.UnitZ, default, first), new(new(0, 9, 0), Vector3.UnitZ, default, first),
            new(new(9, 0, 0), Vector3.UnitZ, default, first), new(new(0.1f, 0, 0), Vector3.UnitZ, default, second),
        ];
        var mesh = new Mesh("patch", vertices, [0, 1, 2, 3, 1, 2]);
        mesh.SetBones(new BoneWeight[4], [new("hips", -1, Matrix4x4.Identity)]);

        // The first pass keeps all four vertices even where the colours are similar. Only the
        // second merges them: a difference of 0x10 in each colour channel is accepted, but not
        // 0x7F in red, nor a different alpha byte.
        Assert.Equal(4, mesh.Simplified.Vertices.Length);
        Assert.Equal(areMerged ? 3 : 4, mesh.Simplified.Simplified.Vertices.Length);
    }
}
