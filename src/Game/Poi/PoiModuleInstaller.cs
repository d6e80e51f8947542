/*
 * Registers the classes behind the points of interest with the container, which hands them and the
 * settings to the constructors that ask for them. PoiModule is also bound to its tick interfaces.
 * SensesState is bound here although senses mode uses it too, so the installer of that mode
 * depends on this one.
 */
namespace MorvaneWorld.Poi;

public sealed class PoiModuleInstaller(PoiSettings settings) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.BindModule<PoiModule>().As<IPoiModule>().As<ITickable>().As<IFixedTickable>();
        container.Bind<PoiRegistry>();
        container.Bind<PoiScene>();
        container.Bind<PoiPointer>();
        container.Bind<MapHeading>().As<IInitializable>();
        container.Bind<SensesState>();

        container.Bind<PoiCells>();
        container.Bind<MonsterPlacer>();
        container.Bind<MonsterRespawner>();
        container.Bind<QuestPoints>();
        container.Bind<PoiSpawnQueue>();
        container.Bind<QuestClearance>();
        container.Bind<MonsterDeaths>();
        container.Bind<HerbGathering>();

        container.Bind<Summoning>();
        container.Bind<SummoningPlacer>();
        container.Bind<PictureCosts>();
        container.Bind<MorvaneAuraController>();

        container.Bind<PoiControllerFactory>();
        container.Bind<PoiBehaviourSets>();
        container.Bind<PoiViewContext>();
        container.Bind<QuestViewContext>();
        container.Bind<MonsterSightings>();
        container.Bind<SpriteTextures>();
        container.Bind<SightLines>().As<ITickable>();
        // The root object is created during the installation, not when the pool is first used. The
        // prefab must be set by then, since the default settings leave it null.
        container.Bind<ObjectPool<InteractionIndicator, IndicatorSize>>().With(new PoolPlan(
            settings.InteractionIndicatorPrefab, 20, "Interaction Indicator", new SceneObject("Interaction Indicators Root").Transform));
    }
}
