/*
 * Builds a piece of the real map around a fixed point, with a figure in the middle, and shows it
 * at three sun heights. Open sets light and fog, finds the map cell of the point and its
 * neighbours, and turns each into a scene object with meshes and trees. One tangent plane, one
 * mesher and one MapLook serve all tiles, so that they share coordinates and materials.
 */
using System.Numerics;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Content.Map;
using MorvaneWorld.Engine;
using MorvaneWorld.Engine.Animation;
using MorvaneWorld.Engine.Drawing;
using MorvaneWorld.Geo;

namespace MorvaneWorld.Content.Gallery;

/// <summary>The map as the player sees it, at one hour of the day.</summary>
public sealed class Town(string name, string about, float sunHeight) : GalleryEntry
{
    public Town() : this("town", "Streets, houses and water in the evening", 9)
    {
    }

    public override string Name => name;
    public override string About => about;

    /// <summary>
    /// Lists this instance together with two others that differ only in name, description and sun
    /// height.
    /// </summary>
    protected override IEnumerable<GalleryEntry> Entries =>
    [
        this,
        new Town("town-noon", "The same town at noon", 48),
        new Town("town-night", "The same town at night, with lit windows", -12),
    ];

    public override void Open()
    {
        var picture = Host.Current.Picture;
        float night = DayLight.Apply(picture.Lighting, sunHeight, 245);
        picture.Globals.SetFloat("_Night", night);
        picture.Lighting.ShadowDistance = 700;
        picture.Lighting.FogStart = 350;
        picture.Lighting.FogEnd = 1900;

        var look = new MapLook();
        // Lies under the tiles and reaches far beyond them, so that no edge of the map shows. It
        // casts no shadow, as nothing is below it.
        var ground = new SceneObject("Ground").Add(new MeshRenderer { Mesh = Shapes.Disc, SharedMaterial = look.Base, CastsShadow = false });
        ground.Transform.LocalScale = new(8000, 1, 8000);

        var map = WorldMap.Open();
        var middle = S2CellId.FromLatLng(S2LatLng.FromDegrees(47.5, 9.7)).ParentForLevel(MapTile.Level);
        // Its origin is the centre of the middle cell, so positions stay small enough for floats
        // and the figure at the origin stands in the middle tile.
        var plane = new TangentPlane(middle.Centre);
        var mesher = new TileMesher();
        var cells = new List<S2CellId> { middle };
        // Appends to the list that already holds the middle cell. At the same level a cell
        // normally has eight neighbours, which makes nine tiles.
        middle.GetAllNeighbors(MapTile.Level, cells);
        foreach (var cell in cells)
        {
            var tile = map.Load(cell).On(plane);
            var place = new SceneObject("Tile");
            // East becomes x and north becomes z. The pieces are children of this object, so they
            // move with the tile's anchor.
            place.Transform.Position = new((float)tile.Anchor.East, 0, (float)tile.Anchor.North);
            foreach (var piece in mesher.Mesh(tile))
                Add(piece, look, place);
            Trees.Plant(tile, place);
        }

        var player = PersonTemplate.Build("head_grey_temple", "armor_travellers_wool", "sword_plain_answer", "male");
        // Enlarged 15 times, because the camera is about 212 units away (120 up and 175 back) and
        // a figure of normal size would hardly be seen.
        player.Transform.LocalScale = new(15);
        player.Transform.EulerAngles = new(0, 25, 0);
        player.Require<Animator>().SetFloat("Speed", 1.4f);

        // Far lies well beyond the end of the fog at 1900, so the ground fades out before it is
        // cut off.
        var camera = new SceneObject("Camera").Add(new Camera { FieldOfView = 42, Near = 2, Far = 4000 });
        camera.Transform.Position = new(0, 120, -175);
        camera.Transform.LookAt(new(0, 22, 0));
        camera.Focus = new(0, 0, 120);
    }

    private static void Add(MapPiece piece, MapLook look, SceneObject tile)
    {
        var part = new SceneObject(piece.Surface.ToString(), tile);
        // Local to the tile, so only the height is set here; the offset on the ground comes from
        // the parent.
        part.Transform.LocalPosition = new(0, MapLook.HeightOf(piece), 0);
        // Only walls and roofs cast shadows; the other surfaces are left out of the shadow pass.
        part.Add(new MeshRenderer { Mesh = MapLook.ToMesh(piece), SharedMaterial = look.Of(piece), CastsShadow = piece.Surface is Surface.Wall or Surface.Roof });
    }
}
