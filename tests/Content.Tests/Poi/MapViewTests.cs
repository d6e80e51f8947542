/*
 * Opens a gallery page with monsters around the player and checks what the map shows: views,
 * target arrows, pointer marks, icons and the order of drawing. The constructor passes frames
 * until the page is ready and only then keeps its scope, from which the tests resolve modules and
 * through which they fire signals. Most checks change one thing, pass some frames where the change
 * needs them, and read the views or materials again. Local functions such as Seen, Marked and Look
 * therefore take a fresh reading at each call.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Poi;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Content.Poi;

/// <summary>What is visible on the map. Uses the gallery page on which several monsters stand around the player.</summary>
public sealed class MapViewTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Container scope;

    public MapViewTests()
    {
        var page = (PoiPages)GalleryEntry.Find("map-monsters-summoned")!;
        page.Open();
        TestWait.Until(() =>
        {
            game.Frame();
            return page.IsReady;
        });
        scope = page.Scope;
    }

    private Vector3 Player => scope.Resolve<PlayerModule>().Transform.Position;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Preparation_for_a_fight_hides_other_points_and_arrows_around_the_monster()
    {
        // Instances without a controller drop out through the pattern, which does not match null.
        PoiOnMapController[] Seen() =>
            [.. scope.Resolve<IPoiModule>().Instances.Values.OfType<PoiInstance>().Select(poi => poi.Controller!).Where(view => view is { IsVisible: true })];
        var before = Seen();
        var monster = before.First(view => view.PoiInstance is MonsterInstance);
        var near = before.Where(view => view != monster && Vector3.Distance(view.Transform.Position, monster.Transform.Position) < 40).ToList();
        // Without a neighbour within 40 units the later checks on near would pass without testing
        // anything.
        Assert.NotEmpty(near);
        // At 200 units the target is well beyond the range in which arrows fade, so the arrow can
        // only be hidden by the preparation.
        var arrow = PointTo("a", Player + Vector3.UnitZ * 200);

        scope.Signals.Fire(new ToggleCombatPreparationCameraSignal(true, monster.CurrentView!.Transform));
        Assert.Contains(monster, Seen());
        Assert.Empty(Seen().Intersect(near));
        Assert.All(near, view => Assert.DoesNotContain(view.Renderers, renderer => renderer.Enabled));
        // Covers both the arrow that existed before the preparation and one created during it.
        Assert.False(arrow.IsVisible || PointTo("b", Player).IsVisible);

        scope.Signals.Fire(new ToggleCombatPreparationCameraSignal(false, null));
        // Compares the order as well, so the same views must return and no others may have
        // appeared.
        Assert.Equal(before, Seen());
        Assert.True(arrow.IsVisible);
    }

    [Fact]
    public void Arrow_to_a_target_fades_out_near_it()
    {
        var arrow = PointTo("a", Player);
        Assert.Equal(0, AlphaAt(25));
        Assert.InRange(AlphaAt(37), 0.2f, 0.8f);
        Assert.Equal(1, AlphaAt(60));

        float AlphaAt(float metres)
        {
            // The target moves rather than the player. One frame must suffice for the new alpha,
            // so the fade has to depend on the distance and not on elapsed time.
            arrow.Target!.Position = Player + Vector3.UnitX * metres;
            game.Frame();
            return arrow.Renderer.Material.Color.A;
        }
    }

    [Fact]
    public void Only_the_monster_under_the_pointer_is_marked()
    {
        var monster = scope.Resolve<IPoiModule>().Instances.Values.OfType<MonsterInstance>().Select(instance => instance.Controller!)
            .Where(view => view is { IsVisible: true, IsInRange: true }).MinBy(view => Vector3.Distance(view.Transform.Position, Player))!;
        // A spot 60 units above the player keeps the pointer off the monsters, which shows that
        // nothing is marked beforehand.
        Point(Player + new Vector3(0, 60, 0));
        Assert.Empty(Marked());

        Point(monster.Collider!.WorldCenter);
        Assert.Equal([monster], Marked());

        Point(Player + new Vector3(0, 60, 0));
        Assert.Empty(Marked());

        void Point(Vector3 position)
        {
            // The pointer works in screen coordinates, so the world position goes through the
            // current camera first. The mark gets 8 frames to appear or vanish.
            var spot = scope.Resolve<ICameraSource>().CurrentCamera.WorldToScreen(position);
            game.Host.Input.MovePointer(new(spot.X, spot.Y));
            game.Frames(8);
        }

        List<PoiOnMapController> Marked() =>
        [
            .. scope.Resolve<IPoiModule>().Instances.Values.OfType<PoiInstance>().Select(instance => instance.Controller).OfType<PoiOnMapController>()
                .Where(view => view.Renderers.Any(renderer => renderer.Material.GetFloat("_Pointed") > 0)),
        ];
    }

    [Fact]
    public void Distant_monsters_are_enlarged_below_their_icons()
    {
        var camera = scope.Resolve<ICameraSource>().CurrentCamera.Transform;
        var monster = scope.Resolve<IPoiModule>().Instances.Values.OfType<MonsterInstance>().Select(instance => instance.Controller!)
            .Where(view => view is { IsVisible: true }).MinBy(view => Vector3.Distance(view.Transform.Position, Player))!;
        var shape = (CapsuleCollider)monster.Collider!;
        var icon = monster.Object.GetComponentInChildren<IconAnchor>(includeInactive: true)!;
        var (head, above) = Measure();

        // Normalizing the direction before multiplying puts the monster exactly 400 units from the
        // camera, whatever its distance was.
        monster.Transform.Position = camera.Position + Vector3.Normalize((monster.Transform.Position - camera.Position).Flat()) * 400;
        game.Frame();
        var (distantHead, distantAbove) = Measure();
        // A head at height 2 must end up between 2.4 and 2.8, while the gap to the icon stays the
        // same. The icon thus has to rise with the head.
        Assert.InRange(distantHead / head, 1.2f, 1.4f);
        Assert.Equal(above, distantAbove, 0.01f);

        // The height of its head, and that of the icon above it.
        (float Head, float Above) Measure()
        {
            // The top of the capsule is its centre plus half its height, in world scale: centre 1,
            // height 2 and scale 1.3 give (1 + 1) * 1.3 = 2.6.
            var top = (shape.Center.Y + shape.Height / 2) * shape.Transform.WorldScale.Y;
            return (top, icon.Transform.Position.Y - monster.Transform.Position.Y - top);
        }
    }

    [Fact]
    public void Cleared_nest_has_no_eggs_and_another_icon_until_it_is_lured()
    {
        var nest = scope.Resolve<IPoiModule>().Instances.Values.OfType<NestInstance>().First(nest => nest.Controller is { IsVisible: true });
        var full = Look(NestState.Default);
        var cleared = Look(NestState.DefaultClear);

        Assert.Equal((true, false), (full.HasEggs, cleared.HasEggs));
        Assert.NotEqual(full.Icon, cleared.Icon);
        // Compares eggs and icon together, so luring must restore both.
        Assert.Equal(full, Look(NestState.Lured));

        (bool HasEggs, Texture Icon) Look(NestState state)
        {
            nest.NestState = state;
            game.Frames(10);
            var view = nest.Controller!.Object;
            // Single throws unless exactly one icon is active, so the icon of the previous state
            // must be gone by now.
            var icon = view.GetComponentsInChildren<MapIcon>(includeInactive: false).Single();
            return (view.Find("Eggs")!.ActiveInHierarchy, icon.Object.Require<SpriteRenderer>().Sprite!);
        }
    }

    [Fact]
    public void Silhouette_of_the_avatar_is_drawn_over_houses_plants_and_monsters_and_under_everything_else()
    {
        var picture = game.Host.RenderScene;
        var list = picture.Collect(game.Host.Clock);
        var order = new DrawOrder();
        // The camera without a target is the one wanted here; Single throws if there is none or
        // more than one.
        order.Fill(list, list.Cameras.Single(camera => camera.Target is null));
        List<Material> drawn = [];
        // The order holds indices into the commands, so the materials have to be looked up through
        // it to get the sequence of drawing.
        for (var i = 0; i < order.Count; i++)
            drawn.Add(list.Commands[order[i]].Material);

        var silhouette = drawn.FindIndex(material => material is { Shader: "PersonOutline", DepthTest: false });
        // Rejects -1, when no silhouette was found, as well as 0, when nothing would be drawn
        // beneath it.
        Assert.True(silhouette > 0);
        Assert.All(drawn[..silhouette], material => Assert.True(
            material is { Shader: "Wall" or "Roof" or "Tree" or "Creature" } or { Name: "Range on trees" }, material.Shader));
        // The check above would also pass without any creature, so one must be present.
        Assert.Contains(drawn[..silhouette], material => material.Shader == "Creature");
        Assert.DoesNotContain(drawn[silhouette..], material => material.Shader is "Wall" or "Roof" or "Tree");
    }

    /// <summary>
    /// Reads the compass back right after the signal, without a frame between, so it relies on the
    /// signal being handled while it is fired.
    /// </summary>
    private TargetCompass PointTo(string identifier, Vector3 position)
    {
        var target = new SceneObject("Target").Transform;
        target.Position = position;
        scope.Signals.Fire(new CreateTargetCompassSignal(identifier, target));
        return scope.Resolve<TargetCompassModule>().GetCompassByIdentifier(identifier)!;
    }
}
