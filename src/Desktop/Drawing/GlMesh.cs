/*
 * Keeps a mesh's vertices and indices in OpenGL buffers, with bone weights and extra values if the
 * mesh has them, and describes their layout in vertex arrays. The constructor only makes names and
 * layouts; Upload sends the data and must run before the first draw. Bind, BindInstances and
 * BindParticles then choose the array for the next draw call. The arrays with values per instance
 * are made on first use and read the same buffers, so one upload serves all three.
 */
using Silk.NET.OpenGL;

namespace MorvaneWorld.Desktop.Drawing;

/// <summary>A mesh on the graphics card.</summary>
internal sealed unsafe class GlMesh : IDisposable
{
    private readonly GL gl;
    private readonly GlDeletionQueue deletions;
    private readonly uint vertices;
    /// <summary>
    /// 0 if the mesh was not skinned at construction, which leaves weights out of both layout and
    /// upload.
    /// </summary>
    private readonly uint weights;
    private readonly uint extras;
    private readonly uint indices;
    private readonly uint array;
    private uint instancedArray;
    private uint particleArray;

    /// <summary>
    /// Of the mesh last uploaded, or -1 before the first upload.
    /// </summary>
    public int Version { get; private set; } = -1;
    public int IndexCount { get; private set; }

    public GlMesh(GL gl, GlDeletionQueue deletions, Mesh mesh)
    {
        this.gl = gl;
        this.deletions = deletions;
        vertices = gl.GenBuffer();
        indices = gl.GenBuffer();
        weights = mesh.IsSkinned ? gl.GenBuffer() : 0;
        extras = mesh.Extras.Length > 0 ? gl.GenBuffer() : 0;
        // Comes last, because the layout refers to the buffers made above.
        array = MakeArray();
    }

    ~GlMesh() => Free();

    public void Upload(Mesh mesh)
    {
        Version = mesh.Version;
        IndexCount = mesh.Indices.Length;
        // The index buffer's binding belongs to the bound vertex array, so without this the fill
        // below would change whichever array was bound before.
        gl.BindVertexArray(array);
        Fill(BufferTargetARB.ArrayBuffer, vertices, mesh.Vertices);
        Fill(BufferTargetARB.ElementArrayBuffer, indices, mesh.Indices);
        if (weights != 0)
            Fill(BufferTargetARB.ArrayBuffer, weights, mesh.Weights);
        if (extras != 0)
            Fill(BufferTargetARB.ArrayBuffer, extras, mesh.Extras);
        // Only after the fills, which still read the mesh's data.
        if (mesh.ReleasesData)
            mesh.ReleaseData();
    }

    public void Bind() => gl.BindVertexArray(array);

    /// <summary>Binds it with one matrix per instance.</summary>
    public void BindInstances(uint buffer, int first)
    {
        if (instancedArray == 0)
            instancedArray = MakeArray();
        gl.BindVertexArray(instancedArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        // A matrix takes the four locations 6 to 9, with 16 bytes each. With first = 2, its second
        // row begins at 2 * 64 + 16 = 144.
        for (uint row = 0; row < 4; row++)
            PerInstance(6 + row, 64, first * 64 + (int)row * 16);
    }

    /// <summary>
    /// Binds it with three vectors of four floats per particle, at locations 6 to 8. The instance
    /// matrices use these too, with another stride, hence the separate array.
    /// </summary>
    public void BindParticles(uint buffer, int first)
    {
        if (particleArray == 0)
            particleArray = MakeArray();
        gl.BindVertexArray(particleArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        for (uint part = 0; part < 3; part++)
            PerInstance(6 + part, (uint)sizeof(ParticleInstance), first * sizeof(ParticleInstance) + (int)part * 16);
    }

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Reads from the buffer bound to ArrayBuffer at the time of the call. The divisor of 1
    /// advances the value once per instance instead of once per vertex.
    /// </summary>
    private void PerInstance(uint location, uint stride, int offset)
    {
        gl.EnableVertexAttribArray(location);
        gl.VertexAttribPointer(location, 4, VertexAttribPointerType.Float, false, stride, (void*)offset);
        gl.VertexAttribDivisor(location, 1);
    }

    /// <summary>
    /// Leaves the new array bound.
    /// </summary>
    private uint MakeArray()
    {
        var made = gl.GenVertexArray();
        gl.BindVertexArray(made);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        var stride = (uint)sizeof(Vertex);
        gl.EnableVertexAttribArray(0);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, stride, (void*)0);
        gl.EnableVertexAttribArray(1);
        gl.VertexAttribPointer(1, 3, VertexAttribPointerType.Float, false, stride, (void*)12);
        gl.EnableVertexAttribArray(2);
        gl.VertexAttribPointer(2, 2, VertexAttribPointerType.Float, false, stride, (void*)24);
        gl.EnableVertexAttribArray(3);
        // Follows 12 + 12 + 8 = 32 bytes of floats. Normalizing maps 0 to 255 onto 0 to 1.
        gl.VertexAttribPointer(3, 4, VertexAttribPointerType.UnsignedByte, true, stride, (void*)32);
        if (extras != 0)
        {
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, extras);
            gl.EnableVertexAttribArray(10);
            gl.VertexAttribPointer(10, 4, VertexAttribPointerType.Float, false, 16, (void*)0);
        }

        if (weights == 0)
            return made;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, weights);
        gl.EnableVertexAttribArray(4);
        // The integer variant hands the numbers to the shader unconverted. Four of them take 8
        // bytes, where the next attribute begins.
        gl.VertexAttribIPointer(4, 4, VertexAttribIType.UnsignedShort, (uint)sizeof(BoneWeight), (void*)0);
        gl.EnableVertexAttribArray(5);
        gl.VertexAttribPointer(5, 4, VertexAttribPointerType.UnsignedByte, true, (uint)sizeof(BoneWeight), (void*)8);
        return made;
    }

    private void Fill<T>(BufferTargetARB target, uint buffer, T[] data)
        where T : unmanaged
    {
        gl.BindBuffer(target, buffer);
        // For an empty array, the pointer is null and the size zero.
        fixed (T* start = data)
            gl.BufferData(target, (nuint)(data.Length * sizeof(T)), start, BufferUsageARB.StaticDraw);
    }

    /// <summary>
    /// Also runs in the finalizer, on a thread without the OpenGL context, so it only queues the
    /// deletions. OpenGL ignores names of 0.
    /// </summary>
    private void Free()
    {
        deletions.Add(gl.DeleteVertexArray, array);
        deletions.Add(gl.DeleteVertexArray, instancedArray);
        deletions.Add(gl.DeleteVertexArray, particleArray);
        deletions.Add(gl.DeleteBuffer, vertices);
        deletions.Add(gl.DeleteBuffer, weights);
        deletions.Add(gl.DeleteBuffer, extras);
        deletions.Add(gl.DeleteBuffer, indices);
    }
}
