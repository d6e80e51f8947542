namespace MorvaneWorld.Engine.Drawing;

/// <summary>
/// The rendered part of a running game: renderers, cameras, lighting and the user interface. <see cref="Collect"/> writes them into the
/// draw list once a frame.
/// </summary>
public sealed class Picture
{
    private readonly LiveList<Renderer> renderers = new();
    private readonly LiveList<Camera> cameras = new();

    public DrawList List { get; } = new();

    /// <summary>Values that every shader reads by name.</summary>
    public ShaderValues Globals => List.Globals;

    /// <summary>The light of every camera that has none of its own.</summary>
    public Lighting Lighting { get; set; } = new();

    public RenderTexturePool Textures { get; } = new();

    /// <summary>Name of what draws it; empty without a window.</summary>
    public string Device { get; set; } = "";

    /// <summary>Part of the window's resolution at which the cameras' pictures are drawn; the interface stays sharp.</summary>
    public float RenderScale { get; set; } = 1;

    /// <summary>From 0 to 2: how fine the renderer draws edges, shadows and textures.</summary>
    public int QualityLevel { get; set; } = 2;

    /// <summary>Whether the sun casts shadows, however strong its light says they are.</summary>
    public bool HasShadows { get; set; } = true;

    /// <summary>Something opaque lies over the whole window: cameras that look at it need not.</summary>
    public bool IsCovered { get; set; }

    /// <summary>Paints the interface over the cameras' pictures.</summary>
    public IUiPainter? Interface { get; set; }

    /// <summary>Reads what has just been drawn, the interface too; for the end of a frame. Nothing without a window.</summary>
    public Func<SkiaSharp.SKImage?> ReadBack { get; set; } = static () => null;

    public IEnumerable<Camera> Cameras
    {
        get
        {
            foreach (var camera in cameras)
                yield return camera;
        }
    }

    /// <summary>Lists that the renderer draws once, before the next frame. See <see cref="DrawStill"/>.</summary>
    public Queue<DrawList> Stills { get; } = [];

    /// <summary>
    /// Draws a scene of its own once. The scene exists only during this call, so it may set the globals and the lighting as it likes,
    /// and neither sees nor is seen by anything else.
    /// </summary>
    /// <param name="stage">Builds below the given root, and returns a camera that has a target.</param>
    public void DrawStill(Func<SceneObject, Camera> stage)
    {
        var (root, still, globals, lighting) = (new SceneObject("Still"), new DrawList(), new ShaderValues(), Lighting);
        globals.CopyFrom(Globals);
        try
        {
            still.Cameras.Add(stage(root).Look(Lighting));
            still.Globals.CopyFrom(Globals);
            foreach (var renderer in root.GetComponentsInChildren<Renderer>().Where(renderer => renderer.Enabled))
                renderer.Draw(still);
            if (Device.Length > 0)
                Stills.Enqueue(still);
        }
        finally
        {
            root.DestroyNow();
            Globals.CopyFrom(globals);
            Lighting = lighting;
        }
    }

    /// <summary>
    /// Has the next frame compile the shaders and upload the meshes of all renderers below this object, inactive ones too, so that
    /// no later frame stalls when they first appear. The object may be destroyed at once.
    /// </summary>
    public void WarmUp(SceneObject root)
    {
        if (Device.Length == 0)
            return;
        foreach (var renderer in root.GetComponentsInChildren<Renderer>(includeInactive: true))
            renderer.DrawSample(List.WarmUp ??= new());
    }

    public DrawList Collect(Clock clock)
    {
        List.Clear();
        List.Time = (float)(clock.GameTime % 3600);
        foreach (var renderer in renderers)
        {
            try
            {
                renderer.Draw(List);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"drawing of {renderer}");
            }
        }

        foreach (var camera in cameras)
        {
            if (!IsCovered || camera.Target is not null)
                List.Cameras.Add(camera.Look(Lighting));
        }

        return List;
    }

    internal void Add(Renderer renderer) => renderers.Add(renderer);
    internal void Remove(Renderer renderer) => renderers.Remove(renderer);
    internal void Add(Camera camera) => cameras.Add(camera);
    internal void Remove(Camera camera) => cameras.Remove(camera);
}
