using System.Runtime.InteropServices;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>A mesh vertex in the layout that the graphics card reads.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex(Vector3 position, Vector3 normal, Vector2 uv, uint color = 0xFFFFFFFF)
{
    public Vector3 Position = position;
    public Vector3 Normal = normal;
    public Vector2 Uv = uv;
    /// <summary>Packed by <see cref="Color.ToBytes"/>.</summary>
    public uint Color = color;
}

/// <summary>Up to four bones that influence a vertex. The weights add up to 255.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct BoneWeight
{
    public ushort Bone0, Bone1, Bone2, Bone3;
    public byte Weight0, Weight1, Weight2, Weight3;

    public static BoneWeight Single(int bone) => new() { Bone0 = (ushort)bone, Weight0 = 255 };
}
