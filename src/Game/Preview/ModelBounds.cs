namespace MorvaneWorld.Preview;

public static class ModelBounds
{
    /// <summary>The bounding box of a model in world space in its current pose, without the margin for animations.</summary>
    public static Bounds PoseBounds(this SceneObject model)
    {
        model.GetComponentInChildren<Animator>()?.Advance(0);
        var bounds = Bounds.Empty;
        foreach (var renderer in model.GetComponentsInChildren<Renderer>())
        {
            if (renderer is SkinnedMeshRenderer skin)
                bounds = bounds.Join(skin.MeasurePose());
            else if (renderer is not ParticleSystem)
                bounds = bounds.Join(renderer.Bounds);
        }

        return bounds;
    }
}
