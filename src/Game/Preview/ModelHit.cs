namespace MorvaneWorld.Preview;

public static class ModelHit
{
    /// <summary>Whether a ray meets the surface of a model in its current pose. Visits every triangle, so do not call it every frame.</summary>
    public static bool IsHitBy(this SceneObject model, Ray ray)
    {
        foreach (var renderer in model.GetComponentsInChildren<Renderer>())
        {
            var isHit = renderer switch
            {
                SkinnedMeshRenderer { Mesh: { } mesh } skin => IsHit(mesh, skin.CurrentPose(), ray),
                MeshRenderer { Mesh: { } mesh } => IsHit(mesh, [renderer.Transform.World], ray),
                _ => false,
            };
            if (isHit)
                return true;
        }

        return false;
    }

    /// <param name="pose">One matrix for each bone, or a single one for a rigid mesh.</param>
    private static bool IsHit(Mesh mesh, ReadOnlySpan<Matrix4x4> pose, Ray ray)
    {
        if (pose.IsEmpty)
            return false;
        for (var i = 0; i + 2 < mesh.Indices.Length; i += 3)
        {
            var a = Corner(mesh, pose, i) - ray.Origin;
            var b = Corner(mesh, pose, i + 1) - ray.Origin;
            var c = Corner(mesh, pose, i + 2) - ray.Origin;
            // The ray passes the three edges on the same side.
            var ab = Vector3.Dot(ray.Direction, Vector3.Cross(a, b));
            var bc = Vector3.Dot(ray.Direction, Vector3.Cross(b, c));
            var ca = Vector3.Dot(ray.Direction, Vector3.Cross(c, a));
            if ((ab > 0 && bc > 0 && ca > 0 || ab < 0 && bc < 0 && ca < 0) && Vector3.Dot(a + b + c, ray.Direction) > 0)
                return true;
        }

        return false;
    }

    private static Vector3 Corner(Mesh mesh, ReadOnlySpan<Matrix4x4> pose, int index)
    {
        var vertex = mesh.Indices[index];
        return Vector3.Transform(mesh.Vertices[vertex].Position, pose[mesh.IsSkinned ? mesh.Weights[vertex].Bone0 : 0]);
    }
}
