using System.Runtime.InteropServices;
using System.Security.Cryptography;
using MorvaneWorld.Content.Creatures.Shaping;

namespace MorvaneWorld.Content.Creatures;

/// <summary>
/// Keeps shaped bodies in a folder, one file each. A file that is damaged or from another version is replaced, and a folder that
/// cannot be written only costs time. Any thread may use it.
/// </summary>
/// <param name="version">Changes whenever the same name might give another mesh.</param>
public sealed class BodyCache(string folder, string version)
{
    /// <summary>The compiler derives a module's id from all its code and resources, and so from the tables and the shaper.</summary>
    public static string BuildVersion => $"{typeof(BodyCache).Module.ModuleVersionId} {typeof(Mesh).Module.ModuleVersionId}";

    public ShapedBody Get(string name, Func<ShapedBody> shape)
    {
        var path = Path.Combine(folder, $"{name}.mesh");
        if (TryRead(path) is { } known)
            return known;
        var body = shape();
        TryWrite(path, body);
        return body;
    }

    private ShapedBody? TryRead(string path)
    {
        try
        {
            const int hashSize = SHA256.HashSizeInBytes;
            var bytes = File.Exists(path) ? File.ReadAllBytes(path) : [];
            if (bytes.Length <= hashSize || !SHA256.HashData(bytes.AsSpan(hashSize)).AsSpan().SequenceEqual(bytes.AsSpan(0, hashSize)))
                return null;
            using var reader = new BinaryReader(new MemoryStream(bytes, hashSize, bytes.Length - hashSize));
            return reader.ReadString() == version ? new(ReadMesh(reader), ReadMesh(reader), reader.ReadBoolean() ? ReadMesh(reader) : null) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private void TryWrite(string path, ShapedBody body)
    {
        using var content = new MemoryStream();
        using var writer = new BinaryWriter(content);
        writer.Write(version);
        WriteMesh(writer, body.Skin);
        WriteMesh(writer, body.Outline);
        writer.Write(body.Eyes is not null);
        if (body.Eyes is { } eyes)
            WriteMesh(writer, eyes);
        try
        {
            // Written in place: the hash exposes a file that was cut short.
            Directory.CreateDirectory(folder);
            using var file = File.Create(path);
            var bytes = content.GetBuffer().AsSpan(0, (int)content.Length);
            file.Write(SHA256.HashData(bytes));
            file.Write(bytes);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Info($"{path} is not cached: {exception.Message}");
        }
    }

    private static void WriteMesh(BinaryWriter writer, Mesh mesh)
    {
        writer.Write(mesh.Name);
        WriteArray(writer, mesh.Vertices);
        WriteArray(writer, mesh.Indices);
        WriteArray(writer, mesh.Extras);
        WriteArray(writer, [mesh.Bounds]);
        WriteArray(writer, mesh.Weights);
        writer.Write(mesh.Bones.Length);
        foreach (var bone in mesh.Bones)
        {
            writer.Write(bone.Name);
            writer.Write(bone.Parent);
            WriteArray(writer, [bone.BindPose]);
        }
    }

    private static Mesh ReadMesh(BinaryReader reader)
    {
        var mesh = new Mesh(reader.ReadString(), ReadArray<Vertex>(reader), ReadArray<int>(reader))
        {
            Extras = ReadArray<Vector4>(reader),
            Bounds = ReadArray<Bounds>(reader)[0],
        };
        var (weights, bones) = (ReadArray<BoneWeight>(reader), new MeshBone[reader.ReadInt32()]);
        for (var i = 0; i < bones.Length; i++)
            bones[i] = new(reader.ReadString(), reader.ReadInt32(), ReadArray<Matrix4x4>(reader)[0]);
        if (weights.Length > 0)
            mesh.SetBones(weights, bones);
        return mesh;
    }

    private static void WriteArray<T>(BinaryWriter writer, T[] items)
        where T : unmanaged
    {
        writer.Write(items.Length);
        writer.Write(MemoryMarshal.AsBytes(items.AsSpan()));
    }

    private static T[] ReadArray<T>(BinaryReader reader)
        where T : unmanaged
    {
        var items = new T[reader.ReadInt32()];
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan()));
        return items;
    }
}
