/*
 * Runs the whole map on a HandMadeTown and checks what it builds and how it reacts to movement,
 * encounters, panels, the senses mode and failing loads. Most tests wait until the streets are
 * complete, then move the avatar or fire a signal and inspect scene objects. Ground tests call
 * RegionLoaded on the presentation layer themselves, which makes it compare the avatar's position
 * with the ground at a known moment. The ground has two mask cameras whose Enabled flag shows
 * whether a mask is about to be rendered.
 */
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Game.World.Map;

public sealed class MapModuleTests
{
    [Fact]
    public void Each_feature_type_has_its_material_height_and_layer()
    {
        using var game = new MapGame();
        game.Until(() => game.Map.Streets!.IsComplete);

        var roads = game.Built("Road").Select(road => (road.Require<MeshRenderer>().SharedMaterial.Name, road.Layer, road.Transform.LocalPosition.Y));
        // The roads of all tiles come down to two looks. Sorting makes the comparison independent
        // of the order in which tiles were built.
        Assert.Equal([("big road", 16, 0f), ("small road", 10, 0f)], roads.Distinct().Order());
        // Many tiles have an area of the same look, and duplicate keys would make ToDictionary
        // throw.
        var areas = game.Built("Area").DistinctBy(NameOfLook).ToDictionary(NameOfLook);
        Assert.Equal((10, -6f), (areas["water"].Layer, areas["water"].Transform.LocalPosition.Y));
        Assert.Equal((10, -2f), (areas["park"].Layer, areas["park"].Transform.LocalPosition.Y));
        // These are the centres of the water and park squares in HandMadeTown, relative to the
        // middle of the tile.
        Assert.True(IsWater(areas["water"].Transform.Position + new Vector3(40, 0, 60)));
        Assert.False(IsWater(areas["water"].Transform.Position + new Vector3(-60, 0, -60)));
        Assert.All(game.Built("Wall"), wall =>
        {
            // The object is raised by 1.5 m, so its mesh has to begin at -1.5 for the sum to be 0.
            Assert.Equal((18, 1.5f), (wall.Layer, wall.Transform.LocalPosition.Y));
            // The house still stands on the ground.
            Assert.Equal(0, wall.Transform.LocalPosition.Y + wall.Require<MeshRenderer>().Mesh!.Bounds.Min.Y, 3);
        });
        Assert.Empty(game.Log);
    }

    [Fact]
    public void Map_file_that_needs_a_newer_version_shows_its_popup_once()
    {
        using var game = new MapGame(new HandMadeTown { NeedsNewerVersion = true });
        Assert.Equal("UI/POPUP/UPDATE_REQUIRED/TITLE", game.Popup.Content?.Header);
        game.Popup.Close();

        // The substitute is complete, and the senses map, which loads it too, does not ask again.
        game.Until(() => game.Map.Streets!.IsComplete && game.Built("Wall").Any());
        game.Scope.Signals.Fire(new MorvaneSensesToggledSignal(IsEnabled: true, EnableBlend: false));
        game.Frames(3);
        Assert.False(game.Popup.IsShowing);
    }

    /// <summary>
    /// Looks for a collider within 2 m at height 0. The shift turns the layer number into a mask
    /// with that one bit set.
    /// </summary>
    private static bool IsWater(Vector3 place) => Host.Current.Physics.TouchesAny(place with { Y = 0 }, 2, 1u << MapLayers.Ground);

    private static string NameOfLook(SceneObject built) => built.Require<MeshRenderer>().SharedMaterial.Name;

    [Fact]
    public void Long_distance_moves_the_map_origin_and_all_objects()
    {
        using var game = new MapGame();
        game.Until(() => game.Map.Streets!.IsComplete);
        var offsets = new List<Vector3>();
        game.Map.MapOriginChanged += offsets.Add;
        // Taken before the move, so that the same place on earth can be converted again in the new
        // coordinates.
        var place = game.Map.MapsService!.FromVector3ToLatLng(new(9000, 0, 0));

        // The limit is 10 km inclusive: 9,999.9 m changes nothing, while 10,000 m moves the
        // origin.
        game.Map.TryMoveFloatingOrigin(new(9999.9f, 0, 0));
        Assert.Empty(offsets);
        var wall = game.Built("Wall").First();
        var before = wall.Transform.Position;
        game.Map.TryMoveFloatingOrigin(new(10_000, 0, 0));

        var offset = Assert.Single(offsets);
        // The offset need not bring the player exactly to zero; up to 5,120 m may remain. The
        // later checks therefore use the reported offset instead of -10,000.
        Assert.InRange(Vector3.Distance(offset, new(-10_000, 0, 0)), 0, 5120);
        Assert.Equal(0, Vector3.Distance(before + offset, wall.Transform.Position), 1);
        Assert.Equal(0, Vector3.Distance(new Vector3(9000, 0, 0) + offset, game.Map.MapsService.FromLatLngToVector3(place)), 1);

        // The next move comes after another 10 km, in the new coordinates.
        var here = new Vector3(10_000, 0, 0) + offset;
        game.Map.TryMoveFloatingOrigin(here + new Vector3(9990, 0, 0));
        Assert.Single(offsets);
        game.Map.TryMoveFloatingOrigin(here + new Vector3(10_010, 0, 0));
        Assert.Equal(2, offsets.Count);
    }

    [Fact]
    public void Ground_follows_after_200_metres_and_renders_its_masks_once()
    {
        using var game = new MapGame();
        game.Until(() => game.Map.Streets!.IsComplete);
        game.Frames(120);
        var ground = game.Find("Ground(Clone)")!;
        // OfType drops the nulls of children without a camera, such as the land and the water.
        var masks = ground.Transform.Children.Select(child => child.Object.GetComponent<Camera>()).OfType<Camera>().ToList();
        var layer = game.Map.Streets!.Object.Require<MapPresentationLayer>();
        // The start of the game renders the ground once more.
        layer.RegionLoaded();
        game.Frames(2);
        Assert.All(masks, camera => Assert.False(camera.Enabled));
        var start = ground.Transform.Position;

        // Exactly 200 m is not enough. At 200.7 m the ground moves to a whole metre, so from a
        // start at 0 it would land on 200.
        Stand(start + new Vector3(200, 0, 0));
        Assert.Equal(start, ground.Transform.Position);
        Stand(start + new Vector3(200.7f, 0, 0));
        Assert.Equal(MathF.Floor(start.X + 200.7f), ground.Transform.Position.X);
        Assert.All(masks, camera => Assert.True(camera.Enabled));
        game.Frames(1);
        Assert.All(masks, camera => Assert.False(camera.Enabled));

        // Moves the avatar and triggers the check directly, without waiting for a tile to load.
        void Stand(Vector3 at)
        {
            game.Avatar.Transform.Position = at;
            layer.RegionLoaded();
        }
    }

    [Fact]
    public void Masks_are_rendered_after_an_encounter_that_begins_when_the_ground_moves()
    {
        using var game = new MapGame();
        game.Until(() => game.Map.Streets!.IsComplete);
        game.Frames(120);
        var masks = new[] { "Mask 1", "Mask 2" }.Select(name => game.Find(name)!.Require<Camera>()).ToList();
        // 300 m is beyond the 200 m limit, so the ground moves and asks for new masks. The
        // encounter then starts before a frame could render them.
        game.Avatar.Transform.Position += new Vector3(300, 0, 0);
        game.Map.Streets!.Object.Require<MapPresentationLayer>().RegionLoaded();
        Assert.All(masks, camera => Assert.True(camera.Enabled));

        // Without the streets, they would become empty.
        game.Map.Hide();
        Assert.All(masks, camera => Assert.False(camera.Enabled));
        game.Frames(3);
        // The request survives the hidden frames: the cameras come back on for one frame.
        game.Map.Resume();
        Assert.All(masks, camera => Assert.True(camera.Enabled));
        game.Frames(1);
        Assert.All(masks, camera => Assert.False(camera.Enabled));

        // Nothing is pending this time, so hiding and resuming must not render the masks again.
        game.Map.Hide();
        game.Map.Resume();
        Assert.All(masks, camera => Assert.False(camera.Enabled));
    }

    [Fact]
    public void Ground_waits_for_its_masks_where_the_processor_draws()
    {
        // On such a device the ground stays where it is until both masks report enough drawn rows.
        // Nothing draws in this test, so it sets DrawnRows itself.
        using var game = new MapGame(device: RenderScene.SoftwareDevices[0]);
        game.Until(() => game.Map.Streets!.IsComplete);
        game.Frames(120);
        var ground = game.Find("Ground(Clone)")!.Transform;
        var camera = game.Find("Mask 1")!.Require<Camera>();
        var layer = game.Map.Streets!.Object.Require<MapPresentationLayer>();
        // The start of the game renders the ground once more.
        layer.RegionLoaded();
        Draw();
        var start = ground.Position;
        var shown = Shown();

        game.Avatar.Transform.Position = start + new Vector3(300, 0, 0);
        layer.RegionLoaded();
        game.Frames(5);
        // A further 10 m while the masks are pending does not redirect them. The camera stays at
        // 300 m, and the ground and the shown texture remain the old ones.
        game.Avatar.Transform.Position = start + new Vector3(310, 0, 0);
        layer.RegionLoaded();
        Assert.Equal(start, ground.Position);
        Assert.Same(shown, Shown());
        Assert.Equal(start.X + 300, camera.Transform.Position.X);

        // While an encounter hides the streets, the masks would stay empty.
        camera.Target!.DrawnRows = 256;
        game.Map.Hide();
        game.Frames(2);
        Assert.False(camera.Enabled);
        game.Map.Resume();
        game.Frames(2);
        Assert.True(camera.Enabled);
        Assert.Equal(0, camera.Target.DrawnRows);

        Draw();
        // The ground goes to 300 m, where the masks were drawn, and not to the avatar at 310 m.
        // Texture and ground change together, or the mask would not fit the land.
        Assert.Equal(start + new Vector3(300, 0, 0), ground.Position);
        Assert.NotSame(shown, Shown());
        Assert.Equal(ground.Position.X, camera.Transform.Position.X);
        Assert.False(camera.Enabled);

        // The player jumps away, and back at once.
        game.Avatar.Transform.Position = start;
        layer.RegionLoaded();
        // Back within 200 m of the ground, the move to the start is no longer wanted. Finishing
        // the masks must then leave the ground in place.
        game.Avatar.Transform.Position = ground.Position;
        layer.RegionLoaded();
        Draw();
        Assert.Equal(start + new Vector3(300, 0, 0), ground.Position);

        // The masks of the other map have another size, so they cannot wait.
        game.Avatar.Transform.Position = start;
        layer.RegionLoaded();
        game.Scope.Signals.Fire(new MorvaneSensesToggledSignal(true, false));
        game.Scope.Signals.Fire(new MorvaneSensesToggledSignal(false, false));
        layer.RegionLoaded();
        // No call of Draw comes before this check, so the ground has moved without waiting for
        // finished masks.
        Assert.Equal(start, ground.Position);
        Assert.Equal(start.X, camera.Transform.Position.X);

        Texture? Shown() => Host.Current.RenderScene.Globals.GetTexture("_GlobalMask");

        // The first frame lets the cameras begin, the row counts then declare their masks
        // finished, and the second frame lets the ground take them over.
        void Draw()
        {
            game.Frames(1);
            foreach (var mask in (string[])["Mask 1", "Mask 2"])
                game.Find(mask)!.Require<Camera>().Target!.DrawnRows = int.MaxValue;
            game.Frames(1);
        }
    }

    [Fact]
    public void Failed_map_tile_is_loaded_again()
    {
        using var game = new MapGame(new HandMadeTown { Failures = 3 });
        game.Until(() => game.Map.Streets!.IsComplete);
        Assert.NotEmpty(game.Built("Wall"));
        // The type name after "at" comes from a stack trace, so the log must hold the whole
        // exception and not just its message.
        Assert.Contains(game.Log, entry => entry.Message.Contains($"at {typeof(HandMadeTown)}", StringComparison.Ordinal));
    }

    [Fact]
    public void Game_starts_with_an_unreadable_map_and_shows_it_as_soon_as_it_can_be_read()
    {
        var town = new HandMadeTown { Failures = int.MaxValue };
        using var game = new MapGame(town);
        // Streets count as complete even though no tile could be read; otherwise the game could
        // not start.
        game.Until(() => game.Map.Streets!.IsComplete);
        Assert.True(game.Map.Initialized);
        Assert.Empty(game.Built("Wall"));

        // The next load decrements the counter to -1 and succeeds. The test triggers nothing else,
        // so the map has to retry by itself.
        town.Failures = 0;
        game.Until(() => game.Map.Streets!.IsComplete && game.Built("Wall").Any());
    }

    [Fact]
    public void Senses_mode_and_panels_change_light_and_visible_objects()
    {
        using var game = new MapGame();
        game.Until(() => game.Map.Streets!.IsComplete);
        var light = Host.Current.Scenes.FindByTag(MapSettings.LightTag)!.Require<Light>();
        // The open panel turns the map light off, and hiding the panel turns it on again.
        game.Scope.Signals.Fire(new PanelOpenedSignal(GUIPanelIdentifier.Bestiary, Success: true));
        Assert.False(light.Enabled);
        game.Scope.Signals.Fire(new GuiPanelHiddenSignal(GUIPanelIdentifier.Bestiary));
        Assert.True(light.Enabled);

        var normal = game.Map.Streets!.Structures;
        game.Scope.Signals.Fire(new MorvaneSensesToggledSignal(true, false));
        Assert.False(normal.ActiveSelf);
        game.Frames(2);
        game.Scope.Signals.Fire(new MorvaneSensesToggledSignal(false, false));
        Assert.True(normal.ActiveSelf);
        // The ground is rendered again with the visible features.
        game.Map.Streets!.Object.Require<MapPresentationLayer>().RegionLoaded();
        Assert.True(game.Find("Mask 1")!.Require<Camera>().Enabled);

        game.Scope.Signals.Fire(new HideMap());
        game.Map.Hide();
        // Hiding a panel must not switch the light on while the map is hidden; it has to wait for
        // Resume.
        game.Scope.Signals.Fire(new GuiPanelHiddenSignal(GUIPanelIdentifier.Nest));
        Assert.False(light.Enabled);
        game.Map.Resume();
        Assert.True(light.Enabled);
    }

    [Fact]
    public void The_senses_map_shows_streets_that_exist_already_without_a_frame_for_each_tile()
    {
        using var game = new MapGame(reach: 1000);
        game.Until(() => game.Map.Streets!.IsComplete);
        var tiles = game.Map.Streets!.Structures.Transform.Children.Count;
        var senses = game.Find("Morvane Senses Map Module")!.Require<StreetMap>();
        game.Scope.Signals.Fire(new MorvaneSensesToggledSignal(IsEnabled: true, EnableBlend: false));

        // Half as many frames as tiles would be too few if the senses map added one tile per
        // frame.
        game.Frames(tiles / 2);
        Assert.Equal((true, tiles), (senses.IsComplete, senses.Structures.Transform.Children.Count));
    }
}
