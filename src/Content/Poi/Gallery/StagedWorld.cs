using System.Collections;
using MorvaneWorld.Character;
using MorvaneWorld.Core;
using MorvaneWorld.Data;
using MorvaneWorld.Graphs;
using MorvaneWorld.Platform;
using MorvaneWorld.Player;
using MorvaneWorld.Poi;
using MorvaneWorld.Protocol;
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
    private IEnumerator? scene;

    /// <summary>True when all near views have loaded and the scene has reached the state for its picture.</summary>
    public bool IsSettled { get; private set; }

    private MonsterInstance? NearestMonster => pois.Instances.Values.OfType<MonsterInstance>()
        .MinBy(monster => Vector3.Distance(monster.Position, player.Transform.Position));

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
        var herb = pois.Instances.Values.OfType<HerbInstance>().MinBy(herb => Vector3.Distance(herb.Position, player.Transform.Position))!;
        walker.JumpTo(location.WorldSpaceToCoords(herb.Position - new Vector3(12, 0, 30)));
        cameras.LookAlong(0);
    }

    public void RepeatKill() => scene = Kill();

    public void TrackQuest()
    {
        StagedStory.Track(pois, offset => location.WorldSpaceToCoords(player.Transform.Position + offset));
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
        yield return Wait.Until(() => !assets.IsBusy && pois.Instances.Values.All(
            instance =>
                instance.State == POIState.Instantiated || !instance.ShouldBeInstantiated(player.Transform.Position, time.LinuxSeconds)));
        yield return scene;
        IsSettled = true;
    }

    private IEnumerator Kill()
    {
        while (NearestMonster is { } monster)
        {
            graphs.StartFightGraph(monster, null, useBiome: false);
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
        NearestPlate()?.Face.Object.Require<OnTriggered>().Trigger();
    }

    private MapIndicator? NearestPlate() => Host.Current.Scenes.AllObjects().Select(plate => plate.GetComponent<MonsterMapIndicator>())
        .FirstOrDefault(plate => plate?.Instance == NearestMonster);
}
