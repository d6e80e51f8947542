/*
 * Stores shaped bodies as binary files and reads them back instead of shaping them again. Get
 * tries the file first and, if that yields nothing, shapes the body and writes it. Write and Read,
 * like WriteMesh and ReadMesh, must handle the same values in the same order, because the format
 * has no field names. A change to it needs a new version too.
 */
using MorvaneWorld.Content.Creatures.Shaping;
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Content.Creatures;

/// <summary>Caches generated body meshes in a folder, so that later starts only read them.</summary>
/// <param name="version">Must change whenever the generated mesh of a name can change.</param>
public sealed class BodyCache(string folder, string version)
{
    private readonly FileCache files = new(folder, version);

    /// <summary>
    /// Only the name selects the file, so different shapes, such as levels of detail, need
    /// different names. The shape function runs only on a miss.
    /// </summary>
    public ShapedBody Get(string name, Func<ShapedBody> shape)
    {
        var file = $"{name}.mesh";
        if (files.Read(file, Read) is { } known)
            return known;
        var body = shape();
        files.Write(file, writer => Write(writer, body));
        return body;
    }

    private static ShapedBody Read(BinaryReader reader) =>
        new(ReadMesh(reader), ReadMesh(reader), reader.ReadBoolean() ? ReadMesh(reader) : null);

    private static void Write(BinaryWriter writer, ShapedBody body)
    {
        WriteMesh(writer, body.Skin);
        WriteMesh(writer, body.Outline);
        // Eyes are optional, so a flag tells the reader whether a third mesh follows.
        writer.Write(body.Eyes is not null);
        if (body.Eyes is { } eyes)
            WriteMesh(writer, eyes);
    }

    private static void WriteMesh(BinaryWriter writer, Mesh mesh)
    {
        writer.Write(mesh.Name);
        writer.WriteArray(mesh.Vertices);
        writer.WriteArray(mesh.Indices);
        writer.WriteArray(mesh.Extras);
        // A single struct is written as an array of one, which the reader unpacks with [0].
        writer.WriteArray([mesh.Bounds]);
        writer.WriteArray(mesh.Weights);
        writer.Write(mesh.Bones.Length);
        foreach (var bone in mesh.Bones)
        {
            writer.Write(bone.Name);
            writer.Write(bone.Parent);
            writer.WriteArray([bone.BindPose]);
        }
    }

    private static Mesh ReadMesh(BinaryReader reader)
    {
        var mesh = new Mesh(reader.ReadString(), reader.ReadArray<Vertex>(), reader.ReadArray<int>())
        {
            Extras = reader.ReadArray<Vector4>(),
            Bounds = reader.ReadArray<Bounds>()[0],
        };
        var weights = reader.ReadArray<BoneWeight>();
        var bones = new MeshBone[reader.ReadInt32()];
        for (var i = 0; i < bones.Length; i++)
            bones[i] = new(reader.ReadString(), reader.ReadInt32(), reader.ReadArray<Matrix4x4>()[0]);
        // A mesh without weights is not skinned, so it gets no bones. Their count is read in any
        // case, to keep the position in the stream right for the next mesh.
        if (weights.Length > 0)
            mesh.SetBones(weights, bones);
        return mesh;
    }
}
