using System.Numerics;
using System.Runtime.InteropServices;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>
/// All that is to be drawn in one frame, in no particular order. The same list is filled again and again, so that a
/// running game asks for no memory.
/// </summary>
public sealed class DrawList
{
    private readonly List<DrawCommand> _commands = [];
    private readonly List<CameraView> _cameras = [];
    private readonly List<Matrix4x4> _matrices = [];
    private readonly List<ParticleInstance> _particles = [];

    public ReadOnlySpan<DrawCommand> Commands => CollectionsMarshal.AsSpan(_commands);
    public List<CameraView> Cameras => _cameras;

    /// <summary>Bones and instances of all commands, one after the other.</summary>
    public ReadOnlySpan<Matrix4x4> Matrices => CollectionsMarshal.AsSpan(_matrices);
    public ReadOnlySpan<ParticleInstance> Particles => CollectionsMarshal.AsSpan(_particles);

    /// <summary>Values that every shader may read.</summary>
    public ShaderValues Globals { get; } = new();

    /// <summary>Seconds of game time, for wind and water.</summary>
    public float Time { get; set; }

    /// <summary>Forgets the things and cameras of the frame before; the globals stay.</summary>
    public void Clear()
    {
        _commands.Clear();
        _cameras.Clear();
        _matrices.Clear();
        _particles.Clear();
    }

    public void Draw(Mesh mesh, Material material, in Matrix4x4 world, int layer = 0, bool castsShadow = true, bool receivesShadow = true, ShaderValues? overrides = null)
        => _commands.Add(new()
        {
            Mesh = mesh,
            Material = material,
            World = world,
            Bounds = mesh.Bounds.Transform(world),
            Layer = (byte)layer,
            CastsShadow = castsShadow,
            ReceivesShadow = receivesShadow,
            Overrides = overrides,
        });

    /// <summary>Bones hold, for each bone of the mesh, the way from the mesh at rest to the world.</summary>
    public void DrawSkinned(Mesh mesh, Material material, ReadOnlySpan<Matrix4x4> bones, Bounds bounds, int layer = 0, bool castsShadow = true, bool receivesShadow = true, ShaderValues? overrides = null)
    {
        _commands.Add(new()
        {
            Mesh = mesh,
            Material = material,
            World = Matrix4x4.Identity,
            Bounds = bounds,
            Layer = (byte)layer,
            CastsShadow = castsShadow,
            ReceivesShadow = receivesShadow,
            Kind = DrawKind.Skinned,
            First = _matrices.Count,
            Count = bones.Length,
            Overrides = overrides,
        });
        _matrices.AddRange(bones);
    }

    public void DrawInstanced(Mesh mesh, Material material, ReadOnlySpan<Matrix4x4> places, Bounds bounds, int layer = 0, bool castsShadow = false, bool receivesShadow = true)
    {
        if (places.IsEmpty)
            return;
        _commands.Add(new()
        {
            Mesh = mesh,
            Material = material,
            World = Matrix4x4.Identity,
            Bounds = bounds,
            Layer = (byte)layer,
            CastsShadow = castsShadow,
            ReceivesShadow = receivesShadow,
            Kind = DrawKind.Instanced,
            First = _matrices.Count,
            Count = places.Length,
        });
        _matrices.AddRange(places);
    }

    public void DrawParticles(Material material, ReadOnlySpan<ParticleInstance> particles, Bounds bounds, int layer = 0)
    {
        if (particles.IsEmpty)
            return;
        _commands.Add(new()
        {
            Mesh = Shapes.Quad,
            Material = material,
            World = Matrix4x4.Identity,
            Bounds = bounds,
            Layer = (byte)layer,
            Kind = DrawKind.Particles,
            First = _particles.Count,
            Count = particles.Length,
        });
        _particles.AddRange(particles);
    }
}
