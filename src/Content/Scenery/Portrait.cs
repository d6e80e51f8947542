using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Scenery;

/// <summary>
/// A model in a small picture of its own, for lists and windows: it stands far away from everything, under its own light,
/// and is loaded and drawn only while the picture is on the screen. With a <see cref="SpinnableArea"/> beside it the player
/// can turn it.
/// </summary>
public sealed class Portrait : Component
{
    /// <summary>Portraits stand in a row, far enough apart never to see each other.</summary>
    private const float Apart = 1000;

    private static int taken;

    private readonly Func<Template> load;
    private readonly RawImage picture;
    private readonly Vector2 size;
    private bool wasAsked;
    private SceneObject? stage;
    private Camera camera = null!;

    private Portrait(Func<Template> load, RawImage picture, Vector2 size) => (this.load, this.picture, this.size) = (load, picture, size);

    /// <summary>Degrees by which the model is turned; 180 looks at the viewer.</summary>
    public float Turn { get; set; } = 150;

    /// <param name="load">Gives the model; runs on another thread, so it may take its time.</param>
    /// <param name="width">Size on the game's screen.</param>
    public static RawImage Of(Func<Template> load, int width, int height, float turn = 150)
    {
        var picture = Elements.Element<RawImage>("Portrait").Size(width, height);
        picture.Object.Add(new Portrait(load, picture, new(width, height)) { Turn = turn });
        return picture;
    }

    public static RawImage OfCreature(string name, int width, int height, float turn = 150) => Of(() =>
    {
        CreatureTemplate.Prepare(name);
        return CreatureTemplate.Of(name);
    }, width, height, turn);

    private System.Collections.IEnumerator Show()
    {
        var loading = Task.Run(load);
        yield return Wait.Until(() => loading.IsCompleted);
        // A model that cannot be loaded leaves its picture empty; the reason is told.
        if (loading.Exception?.InnerException is { } fault)
        {
            Log.Exception(fault, ToString());
            yield break;
        }

        Build(loading.Result);
    }

    private void Build(Template model)
    {
        // The number goes round: no one opens a thousand pictures at once.
        var place = taken++ % 1000;
        stage = new SceneObject("Portrait");
        stage.Transform.Position = new(place * Apart, 1000, 1000);
        var figure = model.Copy(stage.Transform);
        figure.Transform.LocalEulerAngles = new(0, Turn, 0);
        GetComponent<SpinnableArea>()?.SetTransformToSpin(figure.Transform);
        var light = new Lighting
        {
            SunDirection = Vector3.Normalize(new(0.6f, -0.55f, 0.7f)),
            SunIntensity = 1.9f,
            ShadowDistance = 8,
            SkyColor = Color.FromHex("6A7EA8"),
            GroundColor = Color.FromHex("5A4030"),
        };
        camera = new SceneObject("Camera", stage).Add(new Camera
        {
            FieldOfView = 26,
            Clear = ClearMode.Color,
            ClearColor = Color.Clear,
            Lighting = light,
            Target = new("Portrait", (int)size.X, (int)size.Y),
        });
        picture.Texture = camera.Target;
        Frame(figure);
    }

    /// <summary>Far enough away that all of it shows, whatever its size.</summary>
    private void Frame(SceneObject figure)
    {
        var bounds = Bounds.Empty;
        foreach (var renderer in figure.GetComponentsInChildren<Renderer>())
            bounds = bounds.Join(renderer is SkinnedMeshRenderer { Mesh: { } mesh } ? mesh.Bounds.Transform(figure.Transform.World) : renderer.Bounds);
        float aspect = size.X / size.Y, reach = MathF.Max(bounds.Size.Y, MathF.Max(bounds.Size.X, bounds.Size.Z * 0.6f) / aspect);
        var middle = bounds.Center;
        camera.Transform.Position = middle + new Vector3(0, reach * 0.18f, -reach * 2.35f - bounds.Extents.Z);
        camera.Transform.LookAt(middle);
        camera.Focus = middle;
        camera.Lighting!.ShadowDistance = reach * 3;
        camera.Far = reach * 12;
    }

    protected override void OnUpdate()
    {
        // A canvas is measured in pixels of the screen.
        var place = ((RectTransform)Transform).ScreenRect;
        var screen = Host.Current.Screen.Size;
        var isSeen = place.Top > 0 && place.Y < screen.Y && place.Right > 0 && place.X < screen.X;
        if (isSeen && !wasAsked)
        {
            wasAsked = true;
            StartRoutine(Show());
        }

        if (stage is not null && stage.ActiveSelf != isSeen)
            stage.ActiveSelf = isSeen;
    }

    protected override void OnDestroyed()
    {
        camera?.Target?.Destroy();
        stage?.Destroy();
    }
}
