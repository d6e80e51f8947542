/*
 * Builds the list of behaviours a view gets for its type, and exchanges that list when the curse
 * fact changes. PoiControllerFactory takes a set from Default, adds it to the view and runs
 * OnControllerCreated, when the loading behaviour or the curse listener brings in the model. That
 * listener calls Curse, which puts a cursed set in place; the listener in the cursed set calls
 * LiftCurse, which builds Default again, so the two sets can alternate. Monsters and quest points
 * share the behaviours from Figure.
 */
using MorvaneWorld.Story;
using static MorvaneWorld.Poi.POIInvokeTime;

namespace MorvaneWorld.Poi;

/// <summary>The default behaviours of each type of view, and those for a cursed player.</summary>
public sealed class PoiBehaviourSets(
    PoiSettings settings,
    PoiScene scene,
    PoiViewContext context,
    IFactDatabaseModule facts,
    ObjectPool<InteractionIndicator, IndicatorSize> indicators)
{
    /// <summary>
    /// The first matching arm decides: a HuntQuestPoi only loads its model, AutoQuestPoi and
    /// HiddenQuestPoi get nothing, and other quest views go to Quest. A view type without an arm
    /// throws, so a new one must be added here. The nest's indicator colour is a lambda that reads
    /// IsCleared when called, not when the set is built.
    /// </summary>
    public List<IPOIControllerBehaviour> Default(PoiOnMapController view) => view switch
    {
        MonsterOnMapController monster => [CurseListener(view), .. Monster(monster, OutlineOf(monster.Instance))],
        HerbOnMapController =>
        [
            new LoadDefaultViewPOIControllerBehaviour(),
            .. OutlineAndIndicator(
                new(settings.HerbsInteractionColor, 1, settings.ActiveHerbOutlineWidth), settings.InactiveHerbOutlineWidth),
            .. Effects(),
        ],
        NestOnMapController nest =>
        [
            new LoadDefaultViewPOIControllerBehaviour(),
            .. Outline(new(settings.NestsInteractionColor, 1, settings.ActiveNestOutlineWidth), settings.InactiveNestOutlineWidth),
            new InteractionIndicatorPOIControllerBehaviour(
                indicators, IndicatorSize.Big, () => nest.Instance.IsCleared ? settings.InactiveOutlineColor : settings.NestsInteractionColor),
        ],
        HuntQuestPoi => [new LoadDefaultViewPOIControllerBehaviour()],
        AutoQuestPoi or HiddenQuestPoi => [],
        QuestPoiOnMapController quest => Quest(quest),
        _ => throw new ArgumentOutOfRangeException(nameof(view), view, null),
    };

    /// <summary>
    /// The listener needs no callback for a set fact, since only Curse builds this list, and the
    /// model is loaded by ChangeViewPOIControllerBehaviour instead. Cursed monsters share
    /// MapMonsterOutline whatever summoned them; quest points keep their colour but have no icon.
    /// </summary>
    private List<IPOIControllerBehaviour> CursedPOIDefaultBehaviour(PoiOnMapController view) =>
    [
        new FactListenerPOIControllerBehaviour(context.SignalBus, facts, null, () => LiftCurse(view), CurseConfigurator.FactRequirement, None),
        .. view is MonsterOnMapController monster
            ? Monster(monster, MapMonsterOutline)
            : Figure(new(settings.QuestsInteractionColor, 1, settings.ActiveMonsterOutlineWidth), settings.InactiveMonsterOutlineWidth),
        new ChangeViewPOIControllerBehaviour(CurseConfigurator.AppearancePath, OnControllerCreated),
    ];

    private OutlineStyle MapMonsterOutline => new(settings.MonstersInteractionColor, 0.8f, settings.ActiveMonsterOutlineWidth);

    /// <summary>
    /// The arm for InitSpawnAfterTutorial must precede the general summoned one. Such a monster
    /// keeps the colour of a map monster, with a height amount of 0.5 instead of 0.8, while other
    /// summoned monsters get the booster colour and an inactive colour of their own.
    /// </summary>
    private OutlineStyle OutlineOf(MonsterInstance monster) => monster switch
    {
        AuraMonsterInstance => new(settings.AuraInteractionColor, 0.5f, settings.ActiveMonsterOutlineWidth),
        SummonedMonsterInstance { SummonSource: SummonSource.InitSpawnAfterTutorial } => MapMonsterOutline with { HeightColorAmount = 0.5f },
        SummonedMonsterInstance =>
            new(settings.BoosterInteractionColor, 0.5f, settings.ActiveMonsterOutlineWidth, settings.InactiveBoosterColor),
        _ => MapMonsterOutline,
    };

    /// <summary>
    /// Leaves loading the model to the caller, which adds CurseListener or
    /// ChangeViewPOIControllerBehaviour. A null or empty icon path gives a monster without an icon.
    /// </summary>
    private List<IPOIControllerBehaviour> Monster(MonsterOnMapController view, OutlineStyle outline)
    {
        var set = Figure(outline, settings.InactiveMonsterOutlineWidth);
        if (view.MonsterData.DifficultySettings.IconPath is { Length: > 0 } path)
            set.Add(Icon(path, settings.MonsterIconGlobalOffset));
        return set;
    }

    private List<IPOIControllerBehaviour> Quest(QuestPoiOnMapController view)
    {
        var set = Figure(new(settings.QuestsInteractionColor, 1, settings.ActiveQuestOutlineWidth), settings.InactiveQuestOutlineWidth);
        set.Add(new SetFloatAnimatorPOIControllerBehaviour(0, AnimatorHashes.IdleOffset, OnViewCreated));
        set.Add(Icon(view.Instance.IsQuestGiver ? settings.QuestGiverIconPath : settings.QuestIconPath, settings.QuestIndicatorOffset));
        // With the flag off, the default model is loaded directly and the curse does not change
        // this point.
        set.Add(view.NodeSettings.ChangeMyAppearanceOnCursed ? CurseListener(view) : new LoadDefaultViewPOIControllerBehaviour());
        // First, so that a point that stays invisible has no effects.
        if (view.NodeSettings.ShowOnCondition)
            set.Insert(0, new ConditionallyVisiblePOIControllerBehaviour(
                new(context.Links, context.Container, view.NodeSettings.ConditionGraphPath)));
        return set;
    }

    /// <summary>Rotates towards the player, and plays the taunt when they come into range.</summary>
    private List<IPOIControllerBehaviour> Figure(OutlineStyle outline, float inactiveWidth) =>
    [
        new RotatePOIControllerBehaviour(context.Player.Transform),
        .. OutlineAndIndicator(outline, inactiveWidth),
        new PauseAudioPOIBehaviourController(isAudioEnabled: true, OnInRange),
        new PauseAudioPOIBehaviourController(isAudioEnabled: false, OnOutOfRange),
        new SetEngagePOIControllerBehaviour(),
        .. Effects(),
    ];

    private IPOIControllerBehaviour[] OutlineAndIndicator(OutlineStyle active, float inactiveWidth) =>
    [
        .. Outline(active, inactiveWidth),
        new InteractionIndicatorPOIControllerBehaviour(indicators, IndicatorSize.Normal, () => active.Color),
    ];

    private IPOIControllerBehaviour[] Outline(OutlineStyle active, float inactiveWidth) =>
    [
        new SetOutlinePOIControllerBehaviour(Color.Clear, 0, 0, OnViewCreated),
        new SetOutlinePOIControllerBehaviour(active.Color, active.HeightColorAmount, active.Width, OnInRange),
        new SetOutlinePOIControllerBehaviour(active.InactiveColor ?? settings.InactiveOutlineColor, 0, inactiveWidth, OnOutOfRange),
    ];

    private IPOIControllerBehaviour[] Effects() =>
    [
        new SpawnDefaultVFXPOIControllerBehaviour(OnViewCreated, scene, scene.SpawnFxPool),
        new SpawnDefaultVFXPOIControllerBehaviour(OnViewDestroyed, scene, scene.DespawnFxPool),
    ];

    /// <summary>
    /// Quest icons use the same scale factor as monster icons, so changing that setting resizes
    /// both.
    /// </summary>
    private IconPOIControllerBehaviour Icon(string path, Vector3 offset) =>
        new(context, new(path, offset, settings.MonsterOnMapDifficultyIconScaleFactor));

    /// <summary>Loads the first view: the cursed model while the fact is set, otherwise the default one.</summary>
    private FactListenerPOIControllerBehaviour CurseListener(PoiOnMapController view) =>
        new(context.SignalBus, facts, () => Curse(view), view.RestoreDefaultView, CurseConfigurator.FactRequirement, OnControllerCreated);

    private void Curse(PoiOnMapController view) => Swap(view, CursedPOIDefaultBehaviour(view));

    private void LiftCurse(PoiOnMapController view) => Swap(view, Default(view));

    /// <summary>Each set loads its own view.</summary>
    private static void Swap(PoiOnMapController view, List<IPOIControllerBehaviour> behaviours)
    {
        // The new list is already built when Cleanup runs. OnControllerCreated must be run again
        // here, because the factory ran it for the first set only, and without it the new set
        // would not load its model.
        view.Behaviour.Cleanup();
        view.Behaviour.Add(behaviours);
        view.Behaviour.Do(OnControllerCreated);
    }

    /// <summary>
    /// A null InactiveColor makes Outline fall back to settings.InactiveOutlineColor.
    /// </summary>
    private readonly record struct OutlineStyle(Color Color, float HeightColorAmount, float Width, Color? InactiveColor = null);
}
