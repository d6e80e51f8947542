/*
 * Brings the running game into a chosen state and reports when it can be photographed. Start
 * grants facts and items, runs the caller's stage action, and then plays Settle, which waits for
 * the map to load. Stage actions such as Curse or TrackQuest act at once, whereas RepeatKill and
 * OpenSenses only store a routine in the scene field, which Settle plays after loading. IsSettled
 * tells the caller when to take the picture, and MonstersInPicture then gives the monsters in it
 * with their screen areas.
 */
using System.Collections;
using MorvaneWorld.Character;
using MorvaneWorld.Content.Creatures;
using MorvaneWorld.Geo;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Content.Poi;

/// <summary>Creates the states of <see cref="PoiPages"/> through the same signals and calls as the game.</summary>
internal sealed class StagedWorld(
    IPoiModule pois,
    PlayerModule player,
    LocationModule location,
    WalkerControls walker,
    CameraModule cameras,
    IFactDatabaseModule facts,
    IPlayerInventory inventory,
    Catalogues catalogues,
    IBehaviourGraphModule graphs,
    ISyncedTimeSource time,
    AssetStore assets,
    SignalBus signalBus)
{
    /// <summary>A place where houses hide no monster while the camera looks along <see cref="FaceOpenGround"/>.</summary>
    public static readonly S2LatLng OpenGround = S2LatLng.FromDegrees(47.50243, 9.709958);

    /// <summary>
    /// Null unless the stage action sets it. There is one slot, so the later of RepeatKill and
    /// OpenSenses wins. The iterator's body does not run until Settle yields it.
    /// </summary>
    private IEnumerator? scene;

    /// <summary>True when all near views have loaded and the scene has reached the state for its picture.</summary>
    public bool IsSettled { get; private set; }

    /// <summary>
    /// Evaluated lazily against the camera and instances at the time of enumeration. The position
    /// of the view decides whether a monster counts, so one that only reaches into the picture with
    /// its edge is left out.
    /// </summary>
    public IEnumerable<(MonsterInstance Monster, Rect Area)> MonstersInPicture
    {
        get
        {
            var camera = cameras.CurrentCamera;
            foreach (var monster in pois.Instances.Values.OfType<MonsterInstance>())
            {
                if (monster.Controller is { IsVisible: true, CurrentView.Transform: { } view } && camera.IsInPicture(view.Position))
                    yield return (monster, AreaOf(CreatureLibrary.Mesh(monster.Slug, coarse: true).Bounds, view, camera));
            }
        }
    }

    /// <summary>
    /// Searched anew with each access, so the answer changes as monsters come, go or move. Null
    /// when there are none.
    /// </summary>
    private MonsterInstance? NearestMonster => pois.Instances.Values.OfType<MonsterInstance>()
        .MinBy(monster => Vector3.Distance(monster.Position, player.Transform.Position));

    /// <summary>
    /// The stage action runs before Settle starts, so that the scene field is filled by the time
    /// Settle reads it. The potion and scroll added here are the same records that Sense and Summon
    /// use, so a change to one choice must be made in both places.
    /// </summary>
    public void Start(Action<StagedWorld> stage)
    {
        facts.ApplyFacts(new Dictionary<int, int> { [FactDatabaseKeys.S0_HAS_MEDALLION] = 1, [FactDatabaseKeys.TUTORIAL_FINISHED] = 1 });
        inventory.OwnedSensesPotions.Add(catalogues.SensesPotions.GetFirst(), 3);
        inventory.OwnedSummoningScrolls.Add(catalogues.SummoningScrolls.Records.Last(), 1);
        signalBus.SafeFire(new ToggleTutorialModeSignal(InTutorial: false));
        signalBus.SafeFire(new ToggleMorvaneSensesUsabilitySignal(IsUsable: true));
        stage(this);
        RoutineRunner.PlayRoutine(Settle());
    }

    public void Curse() => facts.ApplyFact(FactDatabaseKeys.IS_CURSED, 1);

    public void Summon() => pois.UseSummoningScroll(catalogues.SummoningScrolls.Records.Last());

    public void StandBeforeHerb()
    {
        // Needs at least one herb among the instances; without one, the next line fails on null.
        var herb = pois.Instances.Values.OfType<HerbInstance>().MinBy(herb => Vector3.Distance(herb.Position, player.Transform.Position))!;
        // Puts the player 30 m back along Z and 12 m aside along X, so the herb is about 22
        // degrees off the Z axis instead of hidden behind the avatar.
        walker.JumpTo(location.WorldSpaceToCoords(herb.Position - new Vector3(12, 0, 30)));
        cameras.LookAlong(0);
    }

    public void FaceOpenGround() => cameras.LookAlong(120);

    public void RepeatKill() => scene = Kill();

    public void TrackQuest()
    {
        StagedStory.Track(pois, offset => location.WorldSpaceToCoords(player.Transform.Position + offset));
        // Runs straight after Track and therefore reaches just those collecting points that exist
        // by then.
        foreach (var point in pois.Instances.Values.OfType<CollectingQuestPoiInstance>())
            point.TraveledDistance = 100;
    }

    public void OpenSenses(bool drinksPotion)
    {
        TrackQuest();
        scene = Sense(drinksPotion);
    }

    private IEnumerator Settle()
    {
        yield return Wait.Seconds(1.5f);
        // All is true for an empty collection. Without the delay above, the wait could end before
        // the first instance exists. Instances too far away or outside their time are not waited
        // for.
        yield return Wait.Until(() => !assets.IsBusy && pois.Instances.Values.All(
            instance =>
                instance.State == POIState.Instantiated || !instance.ShouldBeInstantiated(player.Transform.Position, time.LinuxSeconds)));
        yield return scene;
        LogMonsters();
        IsSettled = true;
    }

    /// <summary>Logs where the monsters are, in percent from the upper left corner, for comparing with what somebody recognises.</summary>
    private void LogMonsters()
    {
        var screen = Host.Current.Screen;
        var scale = new Vector2(100 / (screen.Width * screen.Widening), 100f / screen.Height);
        foreach (var (monster, area) in MonstersInPicture.OrderBy(shown => shown.Area.Center.X))
        {
            // Screen Y grows upwards, so it is flipped to count from the top. With a height of
            // 1000, a center at Y 750 becomes (1000 - 750) * 0.1 = 25 percent.
            var center = new Vector2(area.Center.X + screen.Beside, screen.Height - area.Center.Y) * scale;
            Log.Info($"{monster.Slug}: at {center.X:0.0}, {center.Y:0.0} ({area.Width * scale.X:0.0} x {area.Height * scale.Y:0.0})");
        }
    }

    /// <summary>
    /// Projects the eight corners of the box and encloses them. The result can be larger than the
    /// visible outline and can extend beyond the screen.
    /// </summary>
    private static Rect AreaOf(Bounds bounds, Transform space, Camera camera)
    {
        // Starting from inverted infinities lets the first corner set both limits.
        var min = new Vector2(float.PositiveInfinity);
        var max = new Vector2(float.NegativeInfinity);
        for (var corner = 0; corner < 8; corner++)
        {
            var point = camera.WorldToScreen(space.ToWorld(bounds.Corner(corner)));
            min = Vector2.Min(min, new(point.X, point.Y));
            max = Vector2.Max(max, new(point.X, point.Y));
        }

        return Rect.Between(min, max);
    }

    private IEnumerator Kill()
    {
        while (NearestMonster is { } monster)
        {
            graphs.StartFightGraph(monster, null, useBiome: false);
            // Set here because Settle waits for this routine, which goes on as long as a monster
            // is left. The picture is wanted during the fight.
            IsSettled = true;
            yield return Wait.Seconds(4);
        }
    }

    private IEnumerator Sense(bool drinksPotion)
    {
        signalBus.SafeFire(new MedallionPressedSignal(IsEnabled: true));
        yield return Wait.Seconds(2);
        if (!drinksPotion)
            yield break;
        signalBus.SafeFire(new TryDetectMonstersSignal(catalogues.SensesPotions.GetFirst()));
        yield return Wait.Seconds(0.5f);
        // Does nothing if the nearest monster has no plate.
        NearestPlate()?.Face.Object.Require<OnTriggered>().Trigger();
    }

    private MapIndicator? NearestPlate() => Host.Current.Scenes.AllObjects().Select(plate => plate.GetComponent<MonsterMapIndicator>())
        .FirstOrDefault(plate => plate?.Instance == NearestMonster);
}
