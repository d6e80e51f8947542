using System.Runtime.InteropServices;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>One draw call of a frame.</summary>
public struct DrawCommand
{
    public Mesh Mesh;
    public Material Material;
    public Matrix4x4 World;
    public Bounds Bounds;
    public byte Layer;
    public bool CastsShadow;
    public bool ReceivesShadow;

    public DrawKind Kind;

    /// <summary>Range of its bones, instances or particles in the draw list.</summary>
    public int First;
    public int Count;

    /// <summary>Shader values that take precedence over those of the material.</summary>
    public ShaderValues? Overrides;

    /// <summary>A simpler mesh for the shadow.</summary>
    public Mesh? ShadowMesh;
}

public enum DrawKind : byte
{
    Single,
    /// <summary>Skinned by bones.</summary>
    Skinned,
    Instanced,
    /// <summary>Camera-facing particles.</summary>
    Particles,
}

/// <summary>A camera-facing sprite, stretched along its velocity if it has one.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct ParticleInstance
{
    public Vector3 Position;
    public float Size;
    public Vector3 Stretch;
    public float Rotation;
    public Vector4 Color;
}
