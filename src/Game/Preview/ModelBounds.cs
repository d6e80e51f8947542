namespace MorvaneWorld.Preview;

public static class ModelBounds
{
    /// <summary>The world box around a model's meshes as they were built, without the margin that skinned ones keep for moving.</summary>
    public static Bounds RestBounds(this SceneObject model)
    {
        var bounds = Bounds.Empty;
        foreach (var renderer in model.GetComponentsInChildren<Renderer>())
        {
            if (renderer is SkinnedMeshRenderer { Mesh: { } mesh })
                bounds = bounds.Join(mesh.Bounds.Transform((renderer.Transform.Parent ?? renderer.Transform).World));
            else if (renderer is not ParticleSystem)
                bounds = bounds.Join(renderer.Bounds);
        }

        return bounds;
    }
}
