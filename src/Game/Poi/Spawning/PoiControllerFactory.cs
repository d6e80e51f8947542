/*
 * Turns an instance into a scene object with a view component. Create builds the view at once,
 * except for a quest point, whose settings must load first, so that Build runs from the callback.
 * The single link field holds that pending load: PoiSpawnQueue checks IsBusy before asking for the
 * next view, and CancelCreate drops the load.
 */
using MorvaneWorld.Story;

namespace MorvaneWorld.Poi;

/// <summary>Creates the view component of an instance, with its behaviours.</summary>
public sealed class PoiControllerFactory(
    Container container, PoiSettings settings, PoiScene scene, PoiBehaviourSets sets, UnifiedLinkFactory links, IFactDatabaseModule facts)
{
    private UnifiedAddressableLink<QuestNodeSettings>? questSettingsLink;

    /// <summary>True while the settings of a quest point are loading.</summary>
    public bool IsBusy => questSettingsLink is not null;

    /// <param name="overrideDefaultBehaviour">Whether the custom behaviours replace the default ones instead of being added.</param>
    public void Create(
        PoiInstance instance, IReadOnlyList<IPOIControllerBehaviour>? customBehaviours = null, bool overrideDefaultBehaviour = false)
    {
        // Set before any loading, because PoiSpawnQueue queues instances in state None and would
        // otherwise queue this one again while its settings load.
        instance.State = POIState.Instantiating;
        if (instance is not QuestPoiInstance point)
        {
            Build();
            return;
        }

        CancelCreate();
        questSettingsLink = links.Create<QuestNodeSettings>(this, point.SettingsPath);
        // A point without settings is still shown, so that its quest can be played.
        questSettingsLink.LoadAsset(OnLoaded, onFailed: () => OnLoaded(settings.DefaultQuestNode));

        void OnLoaded(QuestNodeSettings nodeSettings)
        {
            // Clears the link even if nothing is built, since IsBusy would otherwise stay true and
            // hold up the queue. If the state was changed during loading, no view is built.
            CancelCreate();
            if (point.State == POIState.Instantiating)
                Build(nodeSettings.GetCurrent(facts));
        }

        void Build(params object[] values)
        {
            var owner = new SceneObject($"{instance.Id}", scene.GetParent(instance).Object);
            owner.Transform.Position = instance.Position;
            var view = (PoiOnMapController)container.AddComponent(owner, ViewOf(instance), [instance, .. values]);
            instance.Controller = view;
            instance.State = POIState.Instantiated;
            // Custom behaviours follow the defaults, or stand alone as for a dying monster. Both
            // must be added before OnControllerCreated runs, or they would miss it.
            view.Behaviour.Add(overrideDefaultBehaviour ? [] : sets.Default(view));
            view.Behaviour.Add(customBehaviours ?? []);
            view.Behaviour.Do(POIInvokeTime.OnControllerCreated);
        }
    }

    public void CancelCreate()
    {
        questSettingsLink?.ReleaseAsset();
        questSettingsLink = null;
    }

    /// <summary>
    /// SummonedMonsterInstance has to come before MonsterInstance, which also matches it. Whatever
    /// matches no arm becomes a NormalQuestPoi.
    /// </summary>
    private static Type ViewOf(PoiInstance instance) => instance switch
    {
        SummonedMonsterInstance => typeof(SummonedMonsterOnMapController),
        MonsterInstance => typeof(MonsterOnMapController),
        NestInstance => typeof(NestOnMapController),
        HerbInstance => typeof(HerbOnMapController),
        QuestPoiInstance { DisplayMode: PoiDisplayMode.CloseFollow } => typeof(CloseFollowQuestPoi),
        QuestPoiInstance { DisplayMode: PoiDisplayMode.FarFollow } => typeof(FarFollowQuestPoi),
        QuestPoiInstance { DisplayMode: PoiDisplayMode.Hunt } => typeof(HuntQuestPoi),
        QuestPoiInstance { DisplayMode: PoiDisplayMode.Auto } => typeof(AutoQuestPoi),
        QuestPoiInstance { DisplayMode: PoiDisplayMode.Hidden } => typeof(HiddenQuestPoi),
        CollectingQuestPoiInstance => typeof(CollectingQuestPoi),
        _ => typeof(NormalQuestPoi),
    };
}
