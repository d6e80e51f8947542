using MorvaneWorld.Comics;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Content.Story;
using MorvaneWorld.World;
using static MorvaneWorld.World.WeatherControl;

namespace MorvaneWorld.Content.Comics;

/// <summary>The definition of a comic picture: a place, a camera and posed objects. It is rendered once with the ink shader.</summary>
public sealed record PictureScript(string Place, TimeOfDay Time, SelWeather Weather)
{
    /// <summary>
    /// The part of the height that the pictures for wide windows show. With the whole height, the figures would be lost in the landscape.
    /// </summary>
    private const float MinHeight = 0.75f;

    private static readonly Vector3 HardLight = Vector3.Normalize(new(0.85f, -0.4f, 0.3f));

    internal bool ShowsPlayer => Pieces.Any(piece => piece.IsPlayer);

    private (Vector3 From, Vector3 At, float Lens) Shot { get; init; } = (new(0, 0.7f, 0), new(0, 1.3f, 4), 46);

    private Vector3? Sky { get; init; }

    private IReadOnlyList<Vector3> Lanterns { get; init; } = [];

    private IReadOnlyList<Piece> Pieces { get; init; } = [];

    /// <param name="lens">The vertical field of view in degrees.</param>
    public PictureScript Seen(Vector3 from, Vector3 at, float lens = 46) => this with { Shot = (from, at, lens) };

    /// <summary>Moves the sun or moon.</summary>
    /// <param name="left">In degrees, like the others. 0 is straight ahead.</param>
    public PictureScript Disc(float left, float up, float radius) => this with { Sky = new(left, up, radius) };

    /// <summary>Lights up the surroundings of lanterns. Two shine on the ground, if the place has a lamp of its own.</summary>
    public PictureScript Lit(params Vector3[] lanterns) => this with { Lanterns = lanterns };

    public PictureScript With(params Piece[] pieces) => this with { Pieces = [.. Pieces, .. pieces] };

    /// <summary>Generates the models on another thread, and renders them on this one.</summary>
    internal async Task<Texture> Draw(PictureFormat format, PictureLayer layer, PictureVariant variant)
    {
        var shown = Pieces.Where(piece => layer == PictureLayer.Whole || piece.IsInFront == (layer == PictureLayer.Foreground)).ToList();
        var (place, models) = await Task.Run(() =>
            (layer == PictureLayer.Foreground ? null : Places.Prepare(Place), shown.ConvertAll(piece => piece.Shape(variant.Player))));
        var (width, height) = format.SizeFor(variant.Aspect);
        var texture = new RenderTexture($"Comic picture of {Place}", width, height) { ExactSize = true, IsMultisampled = variant.Aspect == 0 };
        await Host.Current.RenderScene.RenderToTexture(stage =>
        {
            var figures = new SceneObject("Figures", stage).Transform;
            foreach (var (piece, model) in shown.Zip(models))
                piece.Pose(model.Copy(figures));
            if (place?.Copy(stage.Transform).Require<PlaceLook>() is { } look)
            {
                look.CarriedLamps = Lanterns;
                look.Set(Time, Weather);
                if (Sky is { } disc)
                    look.SetDisc(disc);
                look.ShadowTarget = figures;
            }

            foreach (var lantern in Lanterns)
                LanternGlow.Add(stage, lantern);
            return CreateCamera(stage, texture, variant.Aspect);
        });
        return texture;
    }

    private static float Closer(float lens, float part) => MathF.Atan(MathF.Tan(lens * Rotation.Radians / 2) * part) * 2 / Rotation.Radians;

    private Camera CreateCamera(SceneObject stage, RenderTexture target, float aspect)
    {
        var light = new Lighting();
        PlacePalette.Of(Time, Weather).Apply(light);
        var camera = new SceneObject("Camera", stage).Add(new Camera
        {
            FieldOfView = aspect == 0 ? Shot.Lens : Closer(Shot.Lens, Math.Clamp(0.5f / aspect, MinHeight, 1)),
            Near = 0.2f,
            Far = 200,
            Clear = ClearMode.Color,
            ClearColor = Color.Clear,
            Target = target,
            Lighting = light,
        });
        camera.Transform.Position = Shot.From;
        camera.Transform.LookAt(Shot.At);
        light.SunDirection = Vector3.Transform(HardLight, camera.Transform.Rotation);
        light.SunIntensity = 1.35f;
        light.PointLights.AddRange(Lanterns.Select(LanternGlow.On));

        var ink = new Material("Ink");
        ink.SetFloat("_Gamma", Time switch { TimeOfDay.Night => 0.78f, TimeOfDay.Sunset => 0.85f, _ => 1 });
        camera.PostPasses.Add(new MaterialPass(ink));
        return camera;
    }
}

internal enum PictureLayer
{
    Whole,
    Background,
    Foreground,
}
