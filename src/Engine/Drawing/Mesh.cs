namespace MorvaneWorld.Engine.Drawing;

/// <summary>Triangles with normals, texture coordinates and vertex colours, optionally with bone weights for skinning.</summary>
public sealed class Mesh : DrawingResource
{
    /// <summary>How much farther each simplification moves vertices than the one before.</summary>
    public const float Coarsening = 1.5f;

    private Vector4[] extras = [];
    private Mesh? simplified;
    private int simplifiedVersion;
    private int timesSimplified;
    private Bounds[] boneBounds = [];
    private int boneBoundsVersion = -1;

    public Vertex[] Vertices { get; private set; } = [];
    public int[] Indices { get; private set; } = [];

    /// <summary>Bone weights, one per vertex; empty for a rigid mesh.</summary>
    public BoneWeight[] Weights { get; private set; } = [];

    /// <summary>The bones in the order in which the weights index them, parents first. They are matched to a skeleton by name.</summary>
    public MeshBone[] Bones { get; private set; } = [];

    /// <summary>Four additional values per vertex, which the shader reads as "inExtra"; may be empty.</summary>
    public Vector4[] Extras { get => extras; init => extras = value; }

    /// <summary>Set this if only the renderer reads the data: it is then released as soon as the graphics card has its copy.</summary>
    public bool ReleasesData { get; init; }

    public Bounds Bounds { get; set; } = Bounds.Empty;

    public bool IsSkinned => Weights.Length > 0;

    /// <summary>Replaces a rigid mesh where the processor draws the map, if set. It should look the same at the size of its copies.</summary>
    public Mesh? Plainer { get; init; }

    /// <summary>
    /// Whether a skinned mesh is made for small figures already. Merging more vertices would save little, and what lies under thin layers, such as
    /// clothes, would show through them.
    /// </summary>
    public bool IsPlain { get; init; }

    /// <summary>
    /// A version of a skinned mesh with about half of its triangles, for figures that are small in the picture. It can be simplified again, for
    /// figures that are smaller by <see cref="Coarsening"/>. A plain mesh returns itself.
    /// </summary>
    public Mesh Simplified
    {
        get
        {
            if (IsPlain)
                return this;
            if (simplified is null || simplifiedVersion != Version)
            {
                simplified = MeshSimplifier.Simplify(this, timesSimplified);
                simplified.timesSimplified = timesSimplified + 1;
                simplifiedVersion = Version;
            }

            return simplified;
        }
    }

    /// <summary>For each bone, the bounds of what it moves, in the rest pose.</summary>
    public ReadOnlySpan<Bounds> BoneBounds
    {
        get
        {
            if (boneBoundsVersion != Version)
                MeasureBones();
            return boneBounds;
        }
    }

    public Mesh() { }

    public Mesh(string name, Vertex[] vertices, int[] indices)
    {
        Name = name;
        Set(vertices, indices);
    }

    /// <summary>Replaces all triangles. The mesh takes ownership of the arrays.</summary>
    public void Set(Vertex[] vertices, int[] indices)
    {
        Vertices = vertices;
        Indices = indices;
        var bounds = Bounds.Empty;
        foreach (ref readonly var vertex in vertices.AsSpan())
            bounds = bounds.Join(vertex.Position);
        Bounds = bounds;
        Changed();
    }

    /// <summary>For the renderer, after the upload.</summary>
    public void ReleaseData()
    {
        Vertices = [];
        Indices = [];
        extras = [];
    }

    public void SetBones(BoneWeight[] weights, MeshBone[] bones)
    {
        if (weights.Length != Vertices.Length)
            throw new ArgumentException($"{Vertices.Length} vertices need as many weights, not {weights.Length}.");
        Weights = weights;
        Bones = bones;
        Changed();
    }

    /// <summary>The transformation of a bone relative to its parent in the rest pose.</summary>
    public Matrix4x4 RestPose(int bone)
    {
        Matrix4x4.Invert(Bones[bone].BindPose, out var atRest);
        return Bones[bone].Parent < 0 ? atRest : atRest * Bones[Bones[bone].Parent].BindPose;
    }

    /// <summary>Recalculates smooth normals from the triangles.</summary>
    public void RecalculateNormals()
    {
        var vertices = Vertices;
        foreach (ref var vertex in vertices.AsSpan())
            vertex.Normal = Vector3.Zero;
        for (var i = 0; i + 2 < Indices.Length; i += 3)
        {
            ref var a = ref vertices[Indices[i]];
            ref var b = ref vertices[Indices[i + 1]];
            ref var c = ref vertices[Indices[i + 2]];
            var normal = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
            a.Normal += normal;
            b.Normal += normal;
            c.Normal += normal;
        }

        foreach (ref var vertex in vertices.AsSpan())
            vertex.Normal = vertex.Normal.LengthSquared() > 1e-20f ? Vector3.Normalize(vertex.Normal) : Vector3.UnitY;
        Changed();
    }

    private void MeasureBones()
    {
        boneBounds = new Bounds[Bones.Length];
        Array.Fill(boneBounds, Bounds.Empty);
        for (var i = 0; i < Weights.Length; i++)
        {
            var weight = Weights[i];
            var position = Vertices[i].Position;
            Join(weight.Bone0, weight.Weight0);
            Join(weight.Bone1, weight.Weight1);
            Join(weight.Bone2, weight.Weight2);
            Join(weight.Bone3, weight.Weight3);

            void Join(int bone, int part)
            {
                if (part > 0)
                    boneBounds[bone] = boneBounds[bone].Join(position);
            }
        }

        boneBoundsVersion = Version;
    }
}
