using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Content.World;
using MorvaneWorld.Enviro;

namespace MorvaneWorld.Content.Poi;

/// <summary>
/// All monsters side by side as on the map: from the front, the right, the back and the left. For comparing silhouettes; figures have their
/// true size in a window that is 1080 pixels high.
/// </summary>
public sealed class FigureSheet : GalleryEntry
{
    private const int Columns = 8;
    private const float Pitch = 47;
    private const float ColumnWidth = 41;
    private const float RowHeight = 31;

    /// <summary>Width of the picture's pixels in metres, at the avatar and the initial zoom.</summary>
    private const float MetresPerPixel = 0.173f;

    private static readonly float[] Headings = [180, 90, 0, 270];

    private readonly float distance;

    public FigureSheet() : this("map-figures", "All monsters at map size, from four sides", 1)
    {
    }

    private FigureSheet(string name, string about, float distance)
    {
        Name = name;
        About = about;
        this.distance = distance;
    }

    public override string Name { get; }
    public override string About { get; }

    protected override IEnumerable<GalleryEntry> Entries =>
        [this, new FigureSheet("map-figures-far", "The same as small as at the horizon", 2.4f)];

    public override void Open()
    {
        DayLight.Apply(Host.Current.RenderScene.Lighting, MapPages.Afternoon, 240);
        Host.Current.RenderScene.Lighting.ShadowStrength = 0;
        var ground = new SceneObject("Ground")
            .Add(new MeshRenderer { Mesh = Shapes.Disc, SharedMaterial = new("Lit", Color.FromHex("5E7A3A")) });
        ground.Transform.LocalScale = new(4000, 1, 4000);
        // Seen from above, a row takes more ground than its height in the picture.
        var rowDepth = RowHeight * 0.755f / MathF.Sin(float.DegreesToRadians(Pitch));
        var rows = (MonsterBook.Settings.Count + Columns - 1) / Columns * Headings.Length;
        var index = 0;
        foreach (var slug in MonsterBook.Settings.Keys)
        {
            for (var side = 0; side < Headings.Length; side++)
                Place(slug, Headings[side], new(
                    (index % Columns - (Columns - 1) / 2f) * ColumnWidth, 0, ((rows - 1) / 2f - index / Columns * Headings.Length - side) * rowDepth));
            index++;
        }

        // A distant camera shows all figures from the same angle.
        const float fieldOfView = 8;
        var far = MetresPerPixel * distance * 540 / MathF.Tan(float.DegreesToRadians(fieldOfView / 2));
        var camera = new SceneObject("Camera").Add(new Camera { FieldOfView = fieldOfView, Near = far / 2, Far = far * 2 });
        camera.Transform.Position = new Vector3(0, MathF.Sin(float.DegreesToRadians(Pitch)), -MathF.Cos(float.DegreesToRadians(Pitch))) * far;
        camera.Transform.LookAt(new(0, 6, 0));
    }

    private static void Place(string slug, float heading, Vector3 position)
    {
        var figure = MapFigures.Creature(slug);
        figure.Transform.LocalScale *= PoiFeature.Settings.MonsterOnMapScaleFactor;
        figure.Transform.EulerAngles = new(0, heading, 0);
        figure.Transform.Position = position;
        var skin = figure.GetComponentInChildren<SkinnedMeshRenderer>(includeInactive: true)!;
        skin.Material.SetFloat(ShaderHashes.Outline, 1);
        skin.Material.SetColor("_OutlineColor", PoiFeature.Settings.InactiveOutlineColor);
    }
}
