using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Scenery;
using MorvaneWorld.Content.World;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Content.Poi;

/// <summary>
/// All monsters side by side as on the map: from the front, the right, the back and the left. For comparing silhouettes; in a window that is
/// 1080 pixels high, figures have nearly the size that they have around the avatar.
/// </summary>
public sealed class FigureSheet : GalleryEntry
{
    private const int Columns = 8;
    private const float Pitch = 47;
    private const float ColumnWidth = 41;
    private const float RowHeight = 31;

    private const float MetresPerPixel = 0.185f;

    /// <summary>From the map's camera to the avatar, at the initial zoom.</summary>
    private const float UsualDistance = 200;

    private static readonly float[] Headings = [180, 90, 0, 270];

    /// <summary>Distance relative to that of the avatar.</summary>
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
        var size = FigureScale.FactorAt(UsualDistance * distance);
        // Seen from above, a row takes more ground than its height in the picture.
        var rowDepth = RowHeight * 0.78f / MathF.Sin(float.DegreesToRadians(Pitch));
        var rows = (MonsterBook.Settings.Count + Columns - 1) / Columns * Headings.Length;
        var index = 0;
        foreach (var slug in MonsterBook.Settings.Keys)
        {
            for (var side = 0; side < Headings.Length; side++)
            {
                var column = index % Columns - (Columns - 1) / 2f;
                var row = (rows - 1) / 2f - index / Columns * Headings.Length - side;
                Place(slug, Headings[side], new Vector3(column * ColumnWidth, 0, row * rowDepth) * size, size);
            }

            index++;
        }

        // A distant camera shows all figures from the same angle.
        const float fieldOfView = 8;
        var far = MetresPerPixel * distance * 540 / MathF.Tan(float.DegreesToRadians(fieldOfView / 2));
        var camera = new SceneObject("Camera").Add(new Camera { FieldOfView = fieldOfView, Near = far / 2, Far = far * 2 });
        camera.Transform.Position = new Vector3(0, MathF.Sin(float.DegreesToRadians(Pitch)), -MathF.Cos(float.DegreesToRadians(Pitch))) * far;
        camera.Transform.LookAt(new(0, 7, 0));
    }

    private static void Place(string slug, float heading, Vector3 position, float size)
    {
        var figure = MapFigures.Creature(slug);
        figure.Transform.LocalScale *= PoiFeature.Settings.MonsterOnMapScaleFactor * size;
        figure.Transform.EulerAngles = new(0, heading, 0);
        figure.Transform.Position = position;
        var skin = figure.GetComponentInChildren<SkinnedMeshRenderer>(includeInactive: true)!;
        skin.Material.SetFloat(ShaderHashes.Outline, 1);
        skin.Material.SetColor(ShaderHashes.OutlineColor, PoiFeature.Settings.InactiveOutlineColor);
    }
}
