namespace MorvaneWorld.Engine.Drawing;

/// <summary>
/// Draws a mesh deformed by a skeleton. Several renderers may share a skeleton: bones are matched by name, so that armour fits every body
/// of the same rig.
/// </summary>
public sealed class SkinnedMeshRenderer : Renderer
{
    private Matrix4x4[] pose = [];

    public SkinnedMeshRenderer()
    {
    }

    /// <summary>Invisible until <see cref="Bind"/> is called.</summary>
    public SkinnedMeshRenderer(Mesh mesh) => Mesh = mesh;

    public Mesh? Mesh { get; private set; }

    /// <summary>A simpler mesh with the same bones, for the shadow.</summary>
    public Mesh? ShadowMesh { get; set; }

    /// <summary>The bound objects, in the order of the mesh's bones.</summary>
    public Transform[] Bones { get; private set; } = [];

    /// <summary>Shows a mesh on the skeleton below a root, matching bones by name. Missing bones are created below their parent.</summary>
    public void Bind(Mesh mesh, Transform root)
    {
        var bones = new Transform[mesh.Bones.Length];
        Mesh = mesh;
        Bones = bones;
        pose = new Matrix4x4[bones.Length];
        for (int i = 0; i < bones.Length; i++)
        {
            if ((bones[i] = Find(root, mesh.Bones[i].Name)!) is not null)
                continue;
            var above = mesh.Bones[i].Parent is >= 0 and var parent ? bones[parent] : root;
            bones[i] = new SceneObject(mesh.Bones[i].Name, above.Object).Transform;
            ResetToRestPose(i);
        }
    }

    public void ResetToRestPose(int bone)
    {
        if (Mesh is { } mesh && Matrix4x4.Decompose(mesh.RestPose(bone), out var scale, out var rotation, out var position))
        {
            Bones[bone].LocalScale = scale;
            Bones[bone].LocalRotation = rotation;
            Bones[bone].LocalPosition = position;
        }
    }

    public override Bounds Bounds
    {
        get
        {
            if (Mesh is null || Bones.Length == 0)
                return Bounds.Empty;
            // Approximates the skin by the positions of the bones, grown by half the extent of the mesh.
            var bounds = Bounds.Empty;
            foreach (var bone in Bones)
                bounds = bounds.Join(bone.Position);
            return bounds.Grow(Mesh.Bounds.Extents.Length() * 0.5f * MathF.Abs(Transform.WorldScale.Y));
        }
    }

    protected internal override void Draw(DrawList list)
    {
        if (Mesh is not { IsDestroyed: false } mesh || Bones.Length == 0)
            return;
        var bounds = Bounds;
        list.DrawSkinned(mesh, SharedMaterial, CurrentPose(), bounds, Object.Layer, CastsShadow, ReceivesShadow);
        foreach (var pass in Passes)
            list.DrawSkinned(pass.Mesh, pass.Material, pose, bounds, Object.Layer, castsShadow: false, receivesShadow: false, SharedMaterial);
    }

    /// <summary>For each bone, the matrix from the rest pose to world space. Valid until the next call.</summary>
    public ReadOnlySpan<Matrix4x4> CurrentPose()
    {
        for (int i = 0; i < pose.Length; i++)
            pose[i] = Mesh!.Bones[i].BindPose * Bones[i].World;
        return pose;
    }

    /// <summary>The world-space bounds of the mesh in its current pose. Visits every vertex, so do not call it every frame.</summary>
    public Bounds MeasurePose()
    {
        var bounds = Bounds.Empty;
        if (Mesh is not { } mesh || Bones.Length == 0)
            return bounds;
        var matrices = CurrentPose();
        for (int i = 0; i < mesh.Vertices.Length; i++)
            bounds = bounds.Join(Vector3.Transform(mesh.Vertices[i].Position, matrices[mesh.Weights[i].Bone0]));
        return bounds;
    }

    private static Transform? Find(Transform at, string name)
    {
        if (at.Object.Name == name)
            return at;
        foreach (var child in at.Children)
        {
            if (Find(child, name) is { } found)
                return found;
        }

        return null;
    }
}
