namespace MorvaneWorld.Desktop.Drawing;

/// <summary>A <see cref="PixelBudget"/> for each kind of scene, so that it begins with the number of pixels that it last had.</summary>
internal sealed class PixelBudgets
{
    // Talks and preparations begin with fewer than fights, because each pixel of a figure nearby takes longer.
    private readonly Dictionary<SceneKind, PixelBudget> budgets = new()
    {
        [SceneKind.Map] = new() { FirstPixels = DrawingQuality.MinSoftwarePixels },
        [SceneKind.Preparation] = new() { FirstPixels = DrawingQuality.FirstSoftwarePixels * 3 / 5 },
        [SceneKind.Talk] = new() { FirstPixels = DrawingQuality.FirstSoftwarePixels * 3 / 4 },
        [SceneKind.Place] = new() { FirstPixels = DrawingQuality.FirstSoftwarePixels },
    };

    private SceneKind kind;

    /// <summary>The number for the next picture.</summary>
    public int PixelsFor(RenderScene scene, DrawingSettings settings)
    {
        var budget = budgets[scene.Kind];
        if (scene.IsCovered || scene.Kind != kind)
            budget.BeginScene();
        kind = scene.Kind;
        var most = settings.SharpSize;
        budget.MaxPixels = most.Width * most.Height;
        var fewest = kind == SceneKind.Map ? DrawingQuality.MinMapPixels : DrawingQuality.MinSoftwarePixels;
        budget.MinPixels =
            (int)Math.Min(fewest, settings.RenderScale * settings.RenderScale * settings.Window.Width * settings.Window.Height);
        return budget.Pixels;
    }

    /// <summary>Adds the duration of a frame with that number. See <see cref="PixelBudget.Add"/>.</summary>
    public void Add(TimeSpan duration, double slowdown) => budgets[kind].Add(duration, slowdown);
}
