/*
 * Checks how quest points, quest givers, hunt zones, compass arrows and monsters behave on a
 * gallery page as the player moves and the server's messages arrive. The constructor waits for the
 * page and then takes its scope; its modules and signals are the way in for every test. JumpTo
 * moves the player and passes three frames, while Until passes frames until a condition holds.
 * Point finds the one point of a display mode that is not a quest giver, and it searches the
 * current instances anew each time, so a test sees replaced instances too.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Poi;
using MorvaneWorld.Poi;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Content.Poi;

/// <summary>Uses the gallery page, whose quest has a point of each display mode.</summary>
public sealed class QuestPointTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Container scope;

    public QuestPointTests()
    {
        var page = (PoiPages)GalleryEntry.Find("quest-points")!;
        page.Open();
        // Scope is read only after the page reports that it is ready.
        Until(() => page.IsReady);
        scope = page.Scope;
    }

    private Vector3 Player => scope.Resolve<PlayerModule>().Transform.Position;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Following_quest_points_stay_near_the_player_on_free_ground()
    {
        var close = Point(PoiDisplayMode.CloseFollow);
        var far = Point(PoiDisplayMode.FarFollow);
        var coin = Point(PoiDisplayMode.Collecting);
        // The collecting point needs its view before the jumps, because its controller is used for
        // the distances below.
        Until(() => coin.Controller is { HasCurrentView: true });
        // Both stay while somebody runs towards them.
        foreach (var point in (QuestPoiInstance[])[far, coin])
        {
            var place = point.Position;
            // A distance of 100 units must not yet make a point follow; the jump of 300 units
            // below must.
            JumpTo(place + Vector3.UnitX * 100);
            Assert.Equal(place, point.Position);
        }

        JumpTo(far.Position + Vector3.UnitX * 300);
        // The positions come from the views, so a point that moved without its view would fail.
        Assert.All([close, far, coin], point => Assert.InRange(Vector3.Distance(point.Controller!.Transform.Position, Player), 7, 67.5f));
        Assert.False(scope.Resolve<Walker>().IsBlocked(scope.Resolve<LocationModule>().WorldSpaceToCoords(far.Position)));
    }

    [Fact]
    public void Hunt_zone_shrinks_until_the_player_is_outside_and_contains_its_target()
    {
        var hunt = (HuntQuestPoi)Point(PoiDisplayMode.Hunt).Controller!;
        Assert.Equal(200, hunt.CircleRadius);

        // 170 lies inside the initial radius of 200, so the zone has to shrink to leave the player
        // outside.
        JumpTo(hunt.CircleCenter + Vector3.UnitX * 170);

        // The centre is read again because it may have moved along with the shrinking; the
        // distance before the jump would not do.
        Assert.True(hunt.CircleRadius < 200 && hunt.CircleRadius <= Vector3.Distance(hunt.CircleCenter, Player));
        // A zone that has shrunk to 0 has no area left to contain its target, so it is exempt.
        Assert.True(hunt.CircleRadius == 0 || hunt.Instance.IsWithin(hunt.CircleRadius, hunt.CircleCenter));
    }

    [Fact]
    public void Collecting_point_appears_after_a_distance_and_a_failed_click_keeps_it()
    {
        var point = (CollectingQuestPoiInstance)Point(PoiDisplayMode.Collecting);
        point.TraveledDistance = 0;
        // 49 is just short of the distance needed and the next signal brings the sum to 50, which
        // shows that distances add up and where the limit lies.
        scope.Signals.Fire(new DistanceWalkedSignal(49));
        game.Frames(2);
        Assert.False(point.Controller!.HasCurrentView);

        scope.Signals.Fire(new DistanceWalkedSignal(1));
        Until(() => point.Controller.IsInRange);
        // The page's graph module refuses every quest graph.
        point.Controller.CurrentView!.Require<OnTriggered>().Trigger();

        // The distance must still be 50 after the refused click. Resetting it would make the
        // player walk again for the same point.
        Assert.Equal((50, true), (point.TraveledDistance, point.IsVisible));
    }

    [Fact]
    public void Compass_targets_follow_the_tracked_quest_and_disappear_with_their_objects()
    {
        var compasses = scope.Resolve<TargetCompassModule>();
        // A response with a negative result must leave the three arrows alone, although it names
        // another quest. The same response with a positive result removes them.
        scope.Signals.Fire(new MethodMessage<TrackQuestResponse>(1, 0, new(result: false, questId: 2)));
        Assert.Equal(3, Arrows());
        scope.Signals.Fire(new MethodMessage<TrackQuestResponse>(2, 0, new(result: true, questId: 2)));
        Assert.Equal(0, Arrows());

        var target = new SceneObject("Target");
        scope.Signals.Fire(new CreateTargetCompassSignal("a", target.Transform));
        // A second signal with an identifier in use must not replace the target of the first.
        scope.Signals.Fire(new CreateTargetCompassSignal("a", new SceneObject("Other").Transform));
        Assert.Equal(target.Transform, compasses.GetCompassByIdentifier("a")!.Target);
        target.Destroy();
        game.Frames(2);
        Assert.Null(compasses.GetCompassByIdentifier("a"));

        int Arrows() => game.Host.Scenes.AllObjects().Count(found => found.GetComponent<TargetCompass>() is not null);
    }

    [Fact]
    public void Senses_mode_labels_only_visible_points_and_the_nearest_quest_giver()
    {
        scope.Signals.Fire(new MedallionPressedSignal(true));
        Until(() => scope.Resolve<SensesPlates>().AreShown);

        // Splits the plates by whether they belong to a quest giver: plated[false] holds the
        // points of quests, plated[true] the givers.
        var plated = scope.Resolve<SensesPlates>().Plates.Values.Select(plate => plate.Instance).OfType<QuestPoiInstance>()
            .ToLookup(point => point.IsQuestGiver);
        // Order sorts by the numeric values of the enum, so the expected modes must be listed in
        // that order. Hunt is missing on purpose: the last check shows that its point is visible
        // and still gets no plate.
        Assert.Equal(
            [PoiDisplayMode.Normal, PoiDisplayMode.CloseFollow, PoiDisplayMode.FarFollow, PoiDisplayMode.Collecting],
            plated[false].Select(point => point.DisplayMode).Order());
        Assert.Equal(Points().Where(point => point.IsQuestGiver).MinBy(giver => Vector3.Distance(giver.Position, Player)),
            Assert.Single(plated[true]));
        Assert.True(Point(PoiDisplayMode.Hunt).Controller!.IsVisible);
    }

    [Fact]
    public void Monsters_make_room_for_a_quest_point()
    {
        var point = Point(PoiDisplayMode.Normal);
        var monster = Monsters().MinBy(monster => Vector3.Distance(monster.Position, point.Position))!;
        // One unit away is well inside the clearance, so the monster has to move.
        monster.Position = point.Position + Vector3.UnitX;

        // Waits for the view as well, because the checks below read its position.
        Until(() => !monster.IsWithin(QuestClearance.Distance, point.Position) && monster.Controller is { IsVisible: true });

        // The monster may not go just anywhere: it stays within 40 units of the point, with its
        // view within 1 unit of it, on free ground and more than 12 units from other monsters.
        Assert.True(monster.IsWithin(40, point.Position));
        Assert.True(monster.IsWithin(1, monster.Controller!.Transform.Position));
        Assert.False(scope.Resolve<Walker>().IsBlocked(scope.Resolve<LocationModule>().WorldSpaceToCoords(monster.Position)));
        Assert.DoesNotContain(Monsters(), other => other != monster && other.IsWithin(12, monster.Position));
    }

    [Fact]
    public void Quest_point_keeps_its_view_until_its_step_is_moved_or_another_quest_is_tracked()
    {
        // Taken before the reports, as the hunt point is not among the nodes they pass on.
        var elsewhere = Point(PoiDisplayMode.Hunt).Position;
        var view = Point(PoiDisplayMode.Normal).Controller;
        Report("Normal");
        // Reporting the same step at the same place must keep the very same controller, or the
        // view would be rebuilt with each update.
        Assert.Same(view, Point(PoiDisplayMode.Normal).Controller);

        Report("Hunt");
        // Compares without the height, since only the place on the ground has to match.
        Until(() => Point(PoiDisplayMode.Normal).Controller is { IsVisible: true } moved && moved.Transform.Position.Flat() == elsewhere.Flat());

        Report("Hunt", trackedQuest: 2);
        Assert.Null(Point(PoiDisplayMode.Normal).Controller);

        void Report(string place, int trackedQuest = 1)
        {
            var point = Point(PoiDisplayMode.Normal);
            // Repeats the ids of the present point so that it counts as the same step; only the
            // place differs between reports.
            var node = new QuestNodeInstance
            {
                InstanceId = point.Id,
                QuestNodeId = point.QuestNodeId,
                PlaceId = place,
                DisplayMode = point.DisplayMode,
                SettingsPath = point.SettingsPath,
            };
            scope.Resolve<IPoiModule>().SetActiveQuestNodes([node], trackedQuest);
            game.Frames(30);
        }
    }

    [Theory]
    [InlineData(50, false)]
    [InlineData(300, true)]
    public void Same_quest_giver_is_not_visible_twice(float distance, bool isBothVisible)
    {
        const long lower = 5_000_000;
        // Far from the player, and both places are new, so the distance between them is the one
        // under test.
        var far = Player + Vector3.UnitX * 5000;
        var location = scope.Resolve<LocationModule>();
        scope.Resolve<IPoiModule>().UpdateLocations([PlaceOf("first", far), PlaceOf("second", far + Vector3.UnitZ * distance)]);
        var node = Points().First(point => point.IsQuestGiver).QuestNodeId;

        // The higher id comes first in the list, yet the lower one must be activated in both
        // cases. The choice therefore cannot rest on the order of arrival.
        scope.Resolve<QuestPoints>().AddGivers(
        [
            new() { InstanceId = lower + 1, QuestNodeId = node, PlaceId = "second" },
            new() { InstanceId = lower, QuestNodeId = node, PlaceId = "first" },
        ]);

        // At 50 units only the first is activated, at 300 both are.
        Assert.Equal((true, isBothVisible), (IsActivated(lower), IsActivated(lower + 1)));

        Location PlaceOf(string id, Vector3 position)
        {
            // Locations are given in degrees, so the world position is converted back to
            // coordinates.
            var coords = location.WorldSpaceToCoords(position);
            return new() { PlaceId = id, Latitude = (float)coords.LatDegrees, Longitude = (float)coords.LngDegrees };
        }

        bool IsActivated(long id) => Points().Single(point => point.Id == id).Activated;
    }

    private IEnumerable<MonsterInstance> Monsters() => scope.Resolve<IPoiModule>().Instances.Values.OfType<MonsterInstance>();

    private IEnumerable<QuestPoiInstance> Points() => scope.Resolve<IPoiModule>().Instances.Values.OfType<QuestPoiInstance>();

    /// <summary>
    /// Single throws if the mode has no point or several, so the tests depend on the page offering
    /// exactly one of each mode they ask for.
    /// </summary>
    private QuestPoiInstance Point(PoiDisplayMode mode) => Points().Single(point => !point.IsQuestGiver && point.DisplayMode == mode);

    private void JumpTo(Vector3 position)
    {
        // Skipping the smoothing puts the player at the target at once instead of letting the
        // position glide there over many frames.
        scope.Resolve<LocationDataAnalyzer>().SetTargetPositionWithoutSmoothing(position);
        game.Frames(3);
    }

    /// <summary>
    /// Passes a frame before each check, so even a condition that already holds costs one frame.
    /// </summary>
    private void Until(Func<bool> happened) => TestWait.Until(() =>
    {
        game.Frame();
        return happened();
    });
}
