/*
 * Shows a monster with the model of its catalogue entry and starts the fight when it is clicked in
 * range. The base class calls the overrides in order: placement first, then the signal that the
 * view is available, then the first range state.
 */
using MorvaneWorld.Graphs;

namespace MorvaneWorld.Poi;

public class MonsterOnMapController(
    MonsterInstance instance, PoiViewContext context, IIntStorage<Monster> catalogue, IBehaviourGraphModule graphs, MonsterSightings sightings)
    : PoiOnMapController(instance, context)
{
    public MonsterInstance Instance => (MonsterInstance)PoiInstance;

    public Monster MonsterData { get; } = catalogue.Get(instance.Type);

    public override string DefaultViewPath => AssetsPaths.GetMonsterPrefabPath_LQ(MonsterData.Slug);

    protected override float HideDistance => Settings.MonsterHideDistance;

    protected override POIType Kind => POIType.Monster;

    protected IBehaviourGraphModule Graphs => graphs;

    protected override void OnInitializeView()
    {
        Place(Instance.Position + Settings.PoiMapOffset, Settings.MonsterOnMapScaleFactor);
        // Added to the view and not to the controller's object, which Place scales. The two scales
        // multiply, and the component disappears together with its view.
        CurrentView!.Add(new FigureScale(Context.Cameras.CurrentCamera.Transform, Context.Player.Transform, SignalBus));
    }

    protected override void OnViewAvailable() => SignalBus.SafeFire(new PoiMonsterSpawnedSignal(this));

    protected override void OnInRangeStateChanged(bool isInRange)
    {
        // Runs on every entry, but MonsterSightings reports each type only once.
        if (isInRange)
            sightings.Report(Instance, MonsterData);
        base.OnInRangeStateChanged(isInRange);
    }

    protected override void OnClicked() => Graphs.StartFightGraph(Instance, CurrentView!.Transform, useBiome: true);
}
