/*
 * Packs per-frame data into OpenGL buffers that draw calls read. Send walks the draw list once,
 * writes the bones of skinned commands into one shared array and notes where each command's bones
 * begin. BindBones later uses those offsets, so it needs a preceding Send of the same list. Camera
 * values and visible instances are uploaded separately, through SetFrame and SendPlaces.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>Buffers that are rewritten every frame: camera values, bones, instances, particles.</summary>
internal sealed unsafe class GlStreams(GL gl)
{
    /// <summary>Space for 341 bones of three rows each, the minimum guaranteed size of a uniform block.</summary>
    private const int BlockBytes = 16384;
    /// <summary>
    /// 341 bones × 3 rows × 16 bytes = 16368, which just fits into the block.
    /// </summary>
    public const int MaxBones = 341;

    private readonly uint frame = gl.GenBuffer();
    private readonly uint bones = gl.GenBuffer();
    /// <summary>
    /// Counted in rows of 16 bytes: a driver that demands 256 gives 16 rows. At least one row, so
    /// the division in Send is valid.
    /// </summary>
    private readonly int alignment = Math.Max(16, gl.GetInteger(GetPName.UniformBufferOffsetAlignment)) / 16;
    private readonly List<int> offsets = [];
    private Vector4[] rows = new Vector4[4096];

    public uint Places { get; } = gl.GenBuffer();
    public uint Particles { get; } = gl.GenBuffer();

    public void SetFrame(in FrameValues values)
    {
        gl.BindBuffer(BufferTargetARB.UniformBuffer, frame);
        fixed (FrameValues* start = &values)
            gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)sizeof(FrameValues), start, BufferUsageARB.StreamDraw);
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, GlProgram.FrameBlock, frame);
    }

    /// <summary>Uploads the bones and particles of a list before its cameras are drawn.</summary>
    public void Send(DrawList list)
    {
        var used = 0;
        offsets.Clear();
        foreach (ref readonly var command in list.Commands)
        {
            // Commands without bones get an entry too, so that a command's index is also its index
            // here.
            offsets.Add(used);
            if (command.Kind != DrawKind.Skinned)
                continue;
            var count = Math.Min(command.Count, MaxBones);
            var end = used + count * 3;
            // BindBones binds a whole block even for few bones, so 1024 spare rows must follow the
            // last ones.
            if (end + BlockBytes / 16 > rows.Length)
                Array.Resize(ref rows, (end + BlockBytes / 16) * 2);
            foreach (ref readonly var bone in list.Matrices.Slice(command.First, count))
            {
                // Stores the matrix by columns, and leaves out the fourth, which is constant for
                // affine transforms.
                rows[used++] = new(bone.M11, bone.M21, bone.M31, bone.M41);
                rows[used++] = new(bone.M12, bone.M22, bone.M32, bone.M42);
                rows[used++] = new(bone.M13, bone.M23, bone.M33, bone.M43);
            }

            // Rounds up to the next permitted offset: with an alignment of 16, 30 rows become 45 /
            // 16 * 16 = 32.
            used = (used + alignment - 1) / alignment * alignment;
        }

        if (used > 0)
            Fill(BufferTargetARB.UniformBuffer, bones, new ReadOnlySpan<Vector4>(rows, 0, used + BlockBytes / 16));
        if (list.Particles.Length > 0)
            Fill(BufferTargetARB.ArrayBuffer, Particles, list.Particles);
    }

    /// <summary>Uploads the visible instances of one pass.</summary>
    public void SendPlaces(ReadOnlySpan<Matrix4x4> places)
    {
        if (!places.IsEmpty)
            Fill(BufferTargetARB.ArrayBuffer, Places, places);
    }

    public void BindBones(int command) =>
        gl.BindBufferRange(BufferTargetARB.UniformBuffer, GlProgram.BonesBlock, bones, offsets[command] * 16, BlockBytes);

    private void Fill<T>(BufferTargetARB target, uint buffer, ReadOnlySpan<T> data)
        where T : unmanaged
    {
        // BufferData replaces the whole storage, so the driver need not wait for draws that still
        // read the old contents.
        gl.BindBuffer(target, buffer);
        fixed (T* start = &MemoryMarshal.GetReference(data))
            gl.BufferData(target, (nuint)(data.Length * sizeof(T)), start, BufferUsageARB.StreamDraw);
    }
}
