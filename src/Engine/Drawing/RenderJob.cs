namespace MorvaneWorld.Engine.Drawing;

/// <summary>A scene that is drawn once, into the render texture of its only camera.</summary>
public sealed class RenderJob(DrawList list)
{
    private readonly TaskCompletionSource completion = new(TaskCreationOptions.RunContinuationsAsynchronously);

    public DrawList List => list;

    public RenderTexture Target => list.Cameras[0].Target!;

    /// <summary>Ends when the texture is complete.</summary>
    public Task Completion => completion.Task;

    public void Complete() => completion.SetResult();
}
