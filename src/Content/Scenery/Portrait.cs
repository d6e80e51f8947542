using System.Collections;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Preview;

namespace MorvaneWorld.Content.Scenery;

/// <summary>
/// Displays a 3D model in a UI picture. The model is placed far away from other objects, has its own light, and is only loaded and rendered
/// while the picture is visible. With a <see cref="SpinnableArea"/> next to it the player can rotate the model.
/// </summary>
public sealed class Portrait : Component, IModelStage
{
    /// <summary>Distance between the models of portraits, large enough that they are not visible to each other.</summary>
    private const float Apart = 1000;

    private static int taken;

    private readonly RawImage picture;
    private Func<Template>? load;
    private SceneObject? stage;
    private Camera camera = null!;
    private Bounds bounds;
    private Vector2 filmedSize;

    private Portrait(RawImage picture) => this.picture = picture;

    /// <summary>Rotation of the model in degrees; 180 faces the viewer.</summary>
    public float Turn { get; set; } = 150;

    /// <summary>Whether to render while the picture is invisible, for a still picture that is needed before its window opens.</summary>
    public bool FilmsUnseen { get; set; }

    /// <summary>Creates an empty picture for <see cref="Show"/>. Its size is determined by the layout.</summary>
    public static Portrait Empty()
    {
        var picture = Elements.Element<RawImage>("Portrait");
        return picture.Object.Add(new Portrait(picture));
    }

    /// <param name="load">Returns the model. Called on another thread, so it can be slow.</param>
    /// <param name="width">Size in UI units.</param>
    public static RawImage Of(Func<Template> load, int width, int height, float turn = 150)
    {
        var portrait = Empty().Size(width, height);
        portrait.load = load;
        portrait.Turn = turn;
        return portrait.picture;
    }

    public static RawImage OfCreature(string name, int width, int height, float turn = 150) => Of(() =>
    {
        CreatureTemplate.Prepare(name);
        return CreatureTemplate.Of(name);
    }, width, height, turn);

    public SceneObject Show(Template model)
    {
        Clear();

        // Positions are reused after a thousand portraits, which are never open at the same time.
        stage = new SceneObject("Portrait");
        stage.Transform.Position = new(taken++ % 1000 * Apart, 1000, 1000);
        var figure = model.Copy(stage.Transform);
        figure.Transform.LocalEulerAngles = new(0, Turn, 0);
        GetComponent<SpinnableArea>()?.SetTransformToSpin(figure.Transform);
        bounds = figure.PoseBounds();

        var light = new Lighting
        {
            SunDirection = Vector3.Normalize(new(0.6f, -0.55f, 0.7f)),
            SunIntensity = 1.9f,
            ShadowDistance = 8,
            SkyColor = Color.FromHex("6A7EA8"),
            GroundColor = Color.FromHex("5A4030"),
        };
        camera = new SceneObject("Camera", stage)
            .Add(new Camera { FieldOfView = 26, Clear = ClearMode.Color, ClearColor = Color.Clear, Lighting = light });
        Frame();
        return figure;
    }

    public void Freeze()
    {
        stage?.Destroy();
        stage = null;
        picture.IsStill = true;
    }

    public void Clear()
    {
        Freeze();
        picture.Texture?.Destroy();
        picture.Texture = null;
    }

    protected override void OnUpdate()
    {
        if (load is null && stage is null)
            return;
        var isSeen = FilmsUnseen || IsOnScreen();
        if (isSeen && load is { } pending)
        {
            load = null;
            StartRoutine(ShowWhenLoaded(Task.Run(pending)));
        }

        if (stage is null)
            return;
        stage.ActiveSelf = isSeen;
        picture.IsStill = !isSeen;
        if (this.Rect.Size != filmedSize)
            Frame();
    }

    protected override void OnDisabled() => stage?.ActiveSelf = false;

    protected override void OnDestroyed()
    {
        picture.Texture?.Destroy();
        stage?.Destroy();
    }

    private IEnumerator ShowWhenLoaded(Task<Template> loading)
    {
        yield return Wait.Until(() => loading.IsCompleted);

        // If the model cannot be loaded, the picture stays empty.
        if (loading.Exception?.InnerException is { } fault)
            Log.Exception(fault, ToString());
        else
            Show(loading.Result);
    }

    private bool IsOnScreen()
    {
        for (var node = Transform; node is not null; node = node.Parent)
        {
            if (node.Object.GetComponent<UiCanvas>() is { Enabled: false })
                return false;
        }

        var place = this.Rect.ScreenRect;
        var screen = Host.Current.Screen.Size;
        return place.Top > 0 && place.Y < screen.Y && place.Right > 0 && place.X < screen.X;
    }

    /// <summary>Moves the camera so that the whole model is visible, whatever its size.</summary>
    private void Frame()
    {
        filmedSize = this.Rect.Size;
        var size = Vector2.Max(filmedSize, Vector2.One);
        picture.Texture?.Destroy();
        camera.Target = new("Portrait", (int)size.X, (int)size.Y);
        picture.Texture = camera.Target;

        var reach = MathF.Max(bounds.Size.Y, MathF.Max(bounds.Size.X, bounds.Size.Z * 0.6f) * size.Y / size.X);
        camera.Transform.Position = bounds.Center + new Vector3(0, reach * 0.18f, -reach * 2.35f - bounds.Extents.Z * 0.7f);
        camera.Transform.LookAt(bounds.Center);
        camera.Focus = bounds.Center;
        camera.Lighting!.ShadowDistance = reach * 3;
        camera.Far = reach * 12;

        // The outline's width is a fraction of the picture's height, and would be invisible in a small one.
        foreach (var renderer in stage!.GetComponentsInChildren<Renderer>().Where(renderer => renderer.Passes.Length > 0))
            renderer.Material.SetFloat("_LineScale", Math.Clamp(1600 / size.Y, 1, 4));
    }
}
