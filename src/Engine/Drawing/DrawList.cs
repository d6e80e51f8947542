using System.Runtime.InteropServices;

namespace MorvaneWorld.Engine.Drawing;

/// <summary>Everything to draw in one frame, unsorted. The list is reused, so that steady frames allocate nothing.</summary>
public sealed class DrawList
{
    private readonly List<DrawCommand> commands = [];
    private readonly List<CameraView> cameras = [];
    private readonly List<Matrix4x4> matrices = [];
    private readonly List<ParticleInstance> allParticles = [];

    public ReadOnlySpan<DrawCommand> Commands => CollectionsMarshal.AsSpan(commands);
    public List<CameraView> Cameras => cameras;

    /// <summary>Bones and instances of all commands.</summary>
    public ReadOnlySpan<Matrix4x4> Matrices => CollectionsMarshal.AsSpan(matrices);
    public ReadOnlySpan<ParticleInstance> Particles => CollectionsMarshal.AsSpan(allParticles);

    /// <summary>Values that all shaders can read.</summary>
    public ShaderValues Globals { get; } = new();

    /// <summary>Commands to prepare: the renderer compiles and uploads their resources without drawing them, then clears the list.</summary>
    public DrawList? WarmUp { get; set; }

    /// <summary>Seconds of game time, for wind and water.</summary>
    public float Time { get; set; }

    /// <summary>Clears the commands and cameras of the previous frame. Global shader values stay.</summary>
    public void Clear()
    {
        commands.Clear();
        cameras.Clear();
        matrices.Clear();
        allParticles.Clear();
    }

    public void Draw(
        Mesh mesh, Material material, in Matrix4x4 world, int layer = 0, bool castsShadow = true, bool receivesShadow = true,
        ShaderValues? overrides = null)
        => commands.Add(new()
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

    /// <summary>
    /// Draws a skinned mesh. <paramref name="bones"/> holds, for each bone of the mesh, the matrix from the rest pose to world space.
    /// </summary>
    public void DrawSkinned(
        Mesh mesh, Material material, ReadOnlySpan<Matrix4x4> bones, Bounds bounds, int layer = 0, bool castsShadow = true,
        bool receivesShadow = true, ShaderValues? overrides = null)
    {
        commands.Add(new()
        {
            Mesh = mesh,
            Material = material,
            World = Matrix4x4.Identity,
            Bounds = bounds,
            Layer = (byte)layer,
            CastsShadow = castsShadow,
            ReceivesShadow = receivesShadow,
            Kind = DrawKind.Skinned,
            First = matrices.Count,
            Count = bones.Length,
            Overrides = overrides,
        });
        matrices.AddRange(bones);
    }

    public void DrawInstanced(Mesh mesh, Material material, in Matrix4x4 world, ReadOnlySpan<Matrix4x4> places, Bounds bounds, int layer = 0,
        bool castsShadow = false, bool receivesShadow = true, Mesh? shadowMesh = null)
    {
        if (places.IsEmpty)
            return;
        commands.Add(new()
        {
            Mesh = mesh,
            Material = material,
            World = world,
            Bounds = bounds,
            Layer = (byte)layer,
            CastsShadow = castsShadow,
            ReceivesShadow = receivesShadow,
            ShadowMesh = shadowMesh,
            Kind = DrawKind.Instanced,
            First = matrices.Count,
            Count = places.Length,
        });
        matrices.AddRange(places);
    }

    public void DrawParticles(Material material, ReadOnlySpan<ParticleInstance> particles, Bounds bounds, int layer = 0)
    {
        if (particles.IsEmpty)
            return;
        commands.Add(new()
        {
            Mesh = Shapes.Quad,
            Material = material,
            World = Matrix4x4.Identity,
            Bounds = bounds,
            Layer = (byte)layer,
            Kind = DrawKind.Particles,
            First = allParticles.Count,
            Count = particles.Length,
        });
        allParticles.AddRange(particles);
    }
}
