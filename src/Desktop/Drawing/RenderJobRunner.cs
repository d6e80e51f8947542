namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// Runs <see cref="RenderScene.RenderJobs"/>: textures that are drawn only once. Where the processor draws, a comic's picture takes
/// seconds on a busy machine, in which the game would stand still. So it is drawn in steps, one in each frame: all rows of the scene, and then
/// again all rows through the ink shader.
/// </summary>
internal sealed class RenderJobRunner(GlRenderer renderer, RenderScene scene)
{
    private const int PixelsPerStep = 600_000;

    private RenderJobStep step;

    /// <summary>Whether a comic or a panel is visible. Otherwise the screen is black until the picture is complete, so it is drawn at once.</summary>
    private bool IsWatched => scene.NeedsFullResolution || scene.IsFrozen;

    /// <summary>Continues with the first job. Small ones are drawn at once.</summary>
    public void Run()
    {
        while (scene.RenderJobs.TryPeek(out var job))
        {
            var isLarge = renderer.Settings.IsSoftware && job.Target is { ExactSize: true } target && target.Width * target.Height > PixelsPerStep;
            if (isLarge && job.List.Cameras[0].PostPasses.Count == 1 && (IsWatched || step != default))
            {
                if (!DrawStep(job))
                    break;
            }
            else
            {
                renderer.DrawJob(job.List);
            }

            scene.RenderJobs.Dequeue().Complete();
        }
    }

    /// <summary>Returns whether the picture is complete.</summary>
    private bool DrawStep(RenderJob job)
    {
        var height = job.Target.Height;
        step = step with { Top = Math.Min(height, step.Bottom + Math.Max(1, PixelsPerStep / job.Target.Width)) };
        renderer.DrawJob(job.List, step);
        var isComplete = step.IsFilter && step.Top == height;
        step = isComplete ? default : step.Top == height ? new(0, 0, IsFilter: true) : step with { Bottom = step.Top };
        return isComplete;
    }
}
