using SkiaSharp;

namespace MorvaneWorld.Engine.Drawing;

public enum SceneKind
{
    /// <summary>A fight, or anything else that is not on the map.</summary>
    Place,
    /// <summary>The camera rests near people.</summary>
    Talk,
    /// <summary>There is so much to draw that the picture gets fewer pixels.</summary>
    Map,
    /// <summary>On the map, the camera rests near a monster before a fight.</summary>
    Preparation,
}

/// <summary>
/// The rendered part of a running game: renderers, cameras, lighting and the user interface. <see cref="Collect"/> writes them into the
/// draw list once a frame.
/// </summary>
public sealed class RenderScene
{
    /// <summary>Parts of the names of software drivers.</summary>
    public static readonly IReadOnlyList<string> SoftwareDevices = ["llvmpipe", "softpipe", "SwiftShader", "Software"];

    private readonly LiveList<Renderer> renderers = new();
    private readonly LiveList<Camera> cameras = new();

    public DrawList List { get; } = new();

    /// <summary>Values that every shader reads by name.</summary>
    public ShaderValues Globals => List.Globals;

    /// <summary>Lighting of all cameras that have none of their own.</summary>
    public Lighting Lighting { get; set; } = new();

    public RenderTexturePool Textures { get; } = new();

    /// <summary>Name of the graphics device; empty without a window.</summary>
    public string Device { get; set; } = "";

    /// <summary>Whether the processor draws, because there is no graphics card.</summary>
    public bool IsSoftware => SoftwareDevices.Any(name => Device.Contains(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Resolution of the 3D picture relative to that of the window. The user interface always has full resolution.</summary>
    public float RenderScale { get; set; } = 1;

    /// <summary>Draws the 3D picture at the window's resolution whatever <see cref="RenderScale"/> is, for drawings with fine lines.</summary>
    public bool NeedsFullResolution { get; set; }

    /// <summary>What the window shows. Where no graphics card draws it, each kind of scene has a number of pixels of its own.</summary>
    public SceneKind Kind { get; set; }

    /// <summary>Render quality from 0 to 2: antialiasing, shadows and texture filtering.</summary>
    public int QualityLevel { get; set; } = 2;

    /// <summary>Enables shadows. Their strength is set by the lighting.</summary>
    public bool HasShadows { get; set; } = true;

    /// <summary>True while an opaque window covers the whole screen, so that cameras without a render target can be skipped.</summary>
    public bool IsCovered { get; set; }

    /// <summary>Blurs the 3D picture, which still moves.</summary>
    public bool IsBlurred { get; set; }

    /// <summary>
    /// True while the 3D picture is only a background. Cameras without a render target are skipped, and the last picture stays, blurred.
    /// </summary>
    public bool IsFrozen { get; set; }

    /// <summary>
    /// Keeps that last picture for the next time. For scenes that are shown for a while instead of a panel, which then returns.
    /// </summary>
    public bool KeepsFrozenPicture { get; set; }

    /// <summary>Paints the user interface on top of the 3D picture.</summary>
    public IUiPainter? Interface { get; set; }

    /// <summary>Returns the last frame, including the user interface. Call it at the end of a frame. Null without a window.</summary>
    public Func<SKImage?> ReadBack { get; set; } = static () => null;

    public IEnumerable<Camera> Cameras
    {
        get
        {
            foreach (var camera in cameras)
                yield return camera;
        }
    }

    /// <summary>Textures that the renderer still has to draw. See <see cref="RenderToTexture"/>.</summary>
    public Queue<RenderJob> RenderJobs { get; } = [];

    /// <summary>
    /// Renders a separate scene once into a texture. The scene exists only during this call: it may change the globals and the lighting,
    /// which are restored afterwards, and is not visible in the game. The returned task ends when the texture is complete, which may take
    /// several frames.
    /// </summary>
    /// <param name="stage">Builds the scene below the given root and returns a camera with a render target.</param>
    public Task RenderToTexture(Func<SceneObject, Camera> stage)
    {
        var root = new SceneObject("Render job");
        var list = new DrawList();
        var globals = new ShaderValues();
        var lighting = Lighting;
        globals.CopyFrom(Globals);
        try
        {
            list.Cameras.Add(stage(root).CreateView(Lighting));
            list.Globals.CopyFrom(Globals);
            foreach (var renderer in root.GetComponentsInChildren<Renderer>().Where(renderer => renderer.Enabled))
                renderer.Draw(list);
            if (Device.Length == 0)
                return Task.CompletedTask;
            var job = new RenderJob(list);
            RenderJobs.Enqueue(job);
            return job.Completion;
        }
        finally
        {
            root.DestroyNow();
            Globals.CopyFrom(globals);
            Lighting = lighting;
        }
    }

    /// <summary>
    /// Has the next frame compile the shaders and upload the meshes of all renderers below this object, including inactive ones, so that
    /// they do not delay the frame in which they first appear. The object may be destroyed right afterwards.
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
            if (!IsCovered && !IsFrozen || camera.Target is not null)
                List.Cameras.Add(camera.CreateView(Lighting));
        }

        return List;
    }

    internal void Add(Renderer renderer) => renderers.Add(renderer);
    internal void Remove(Renderer renderer) => renderers.Remove(renderer);
    internal void Add(Camera camera) => cameras.Add(camera);
    internal void Remove(Camera camera) => cameras.Remove(camera);
}
