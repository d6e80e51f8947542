namespace MorvaneWorld.Engine.Drawing;

/// <summary>Selects draw commands.</summary>
public delegate bool DrawFilter(in DrawCommand command);

/// <summary>A part of a <see cref="DrawOrder"/>, from the first place up to and without the last one.</summary>
public readonly record struct DrawRange(int Start, int End)
{
    public bool IsEmpty => End <= Start;
}

/// <summary>
/// Culls and sorts the commands of one camera: by queue, then opaque ones by shader and material from near to far, transparent ones from
/// far to near. Queues below <see cref="FirstGroupedQueue"/> are for things that hide much: they are drawn strictly from near to far.
/// </summary>
public sealed class DrawOrder
{
    /// <summary>
    /// For the thin, dark outlines of figures. They are drawn after everything else that is opaque, so that the renderer can smooth them.
    /// </summary>
    public const int OutlineQueue = 2490;

    /// <summary>What has no depth of its own belongs here. From here on, commands are drawn from far to near.</summary>
    public const int FirstTransparentQueue = 2500;

    /// <summary>What is transparent in an earlier queue lies on something solid. Smoke, rain and sparks come later.</summary>
    public const int AirQueue = 2600;

    private const int FirstGroupedQueue = 2000;

    private (ulong Key, int Index)[] entries = [];

    public int Count { get; private set; }
    public int this[int place] => entries[place].Index;

    public DrawRange All => new(0, Count);

    /// <summary>Opaque commands, which hide the sky.</summary>
    public DrawRange BeforeSky { get; private set; }

    /// <summary>Commands through which the sky is visible, up to the outlines.</summary>
    public DrawRange AfterSky { get; private set; }

    /// <summary>The commands of <see cref="OutlineQueue"/>.</summary>
    public DrawRange Outlines { get; private set; }

    public DrawRange AfterOutlines { get; private set; }

    /// <param name="filter">Selects some of the commands, if given.</param>
    public void Fill(DrawList list, CameraView camera, DrawFilter? filter = null)
    {
        Fill(list, camera, camera.ViewProjection, shadowsOnly: false, filter);
        var outlines = FirstOf(OutlineQueue);
        var afterOutlines = FirstOf(OutlineQueue + 1);
        // What is transparent in a lower queue marks houses and plants, and may be covered by the ground and the sky.
        var sky = FirstOf(FirstGroupedQueue);
        while (sky < outlines && HidesSky(camera.ReplacementMaterial ?? list.Commands[this[sky]].Material))
            sky++;
        BeforeSky = new(0, sky);
        AfterSky = new(sky, outlines);
        Outlines = new(outlines, afterOutlines);
        AfterOutlines = new(afterOutlines, Count);
    }

    /// <summary>Selects what may cast a shadow into the area covered by the shadow map.</summary>
    public void FillShadows(DrawList list, CameraView camera, in Matrix4x4 sun) =>
        Fill(list, camera, sun, shadowsOnly: true);

    /// <summary>Whether this is transparent and not on something solid.</summary>
    public static bool IsInAir(Material material) => material.IsTransparent && material.RenderQueue >= AirQueue;

    /// <summary>Conservative: false only if the box lies completely outside one plane of the view frustum.</summary>
    public static bool IsVisible(in Bounds bounds, in Matrix4x4 viewProjection)
    {
        if (bounds.IsEmpty)
            return false;
        var planes = 0b111111;
        for (var corner = 0; corner < 8; corner++)
        {
            var clip = Vector4.Transform(bounds.Corner(corner), viewProjection);
            planes &= (clip.X < -clip.W ? 1 : 0) | (clip.X > clip.W ? 2 : 0)
                | (clip.Y < -clip.W ? 4 : 0) | (clip.Y > clip.W ? 8 : 0)
                | (clip.Z < 0 ? 16 : 0) | (clip.Z > clip.W ? 32 : 0);
        }

        return planes == 0;
    }

    private void Fill(
        DrawList list, CameraView camera, in Matrix4x4 viewProjection, bool shadowsOnly, DrawFilter? filter = null)
    {
        var commands = list.Commands;
        if (entries.Length < commands.Length)
            entries = new (ulong, int)[Math.Max(64, commands.Length * 2)];
        Count = 0;
        for (var i = 0; i < commands.Length; i++)
        {
            ref readonly var command = ref commands[i];
            if ((camera.Layers >> command.Layer & 1) == 0)
                continue;
            if (shadowsOnly && (!command.CastsShadow || (camera.ReplacementMaterial ?? command.Material).IsTransparent))
                continue;
            if (filter is not null && !filter(command) || !IsVisible(command.Bounds, viewProjection))
                continue;
            var distance = Vector3.Distance(command.Bounds.Center, camera.Position);
            entries[Count++] = (Key(command.Material, distance), i);
        }

        entries.AsSpan(0, Count).Sort(static (a, b) => a.Key != b.Key ? a.Key.CompareTo(b.Key) : a.Index.CompareTo(b.Index));
    }

    private static bool HidesSky(Material material) => !material.IsTransparent && material.DepthWrite != false && material.DepthTest;

    /// <summary>The place of the first command in this queue or a later one.</summary>
    private int FirstOf(int queue)
    {
        var place = 0;
        while (place < Count && entries[place].Key < (ulong)queue << 48)
            place++;
        return place;
    }

    private static ulong Key(Material material, float distance)
    {
        // The bits of positive floats sort in the same order as the floats.
        var far = BitConverter.SingleToUInt32Bits(Math.Max(0, distance));
        var queue = (uint)Math.Clamp(material.RenderQueue, 0, 0xFFFF);
        var group = (uint)(material.Shader.Length * 31 + material.GetHashCode()) & 0xFFFF;
        return (ulong)queue << 48 | queue switch
        {
            >= FirstTransparentQueue => (ulong)~far << 16,
            >= FirstGroupedQueue => (ulong)group << 32 | far,
            _ => (ulong)far << 16,
        };
    }
}
