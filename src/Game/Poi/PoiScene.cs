/*
 * Builds one root object with a group for each kind of view and one for effects, so that the whole
 * map layer can be hidden or shifted together. Views find their group through GetParent, and
 * ShowEffect plays effects from the two pools, depending on IsShown and the shared senses state.
 */
using MorvaneWorld.Character;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>The parent objects of all views and their effects.</summary>
public sealed class PoiScene
{
    private readonly SceneObject root = new("Points of interest");
    private readonly Transform monsters;
    private readonly Transform herbs;
    private readonly Transform nests;
    private readonly Transform quests;
    private readonly SensesState senses;

    public PoiScene(PoiSettings settings, MapModule map, PlayerModule player, SensesState senses, SignalBus signalBus)
    {
        this.senses = senses;
        monsters = Group("Monsters");
        herbs = Group("Herbs");
        nests = Group("Nests");
        quests = Group("Quest Pois");
        var effects = Group("VFX").Object;
        var data = new DespawnFXData(signalBus, player.Transform);
        DespawnFxPool = new(3, settings.MonsterDespawnVfx, new SceneObject("Despawn VFX", effects).Transform, data);
        SpawnFxPool = new(5, settings.MonsterSpawnVfx, new SceneObject("Spawn VFX", effects).Transform, data);
        map.AddNormalMapGameObject(root);

        Transform Group(string name) => new SceneObject(name, root).Transform;
    }

    public Pool<DespawnFX> SpawnFxPool { get; }

    public Pool<DespawnFX> DespawnFxPool { get; }

    public bool IsShown
    {
        get => root.ActiveSelf;
        set
        {
            // Effects return to their pools on each assignment, even of the same value, so that
            // none is left halfway when the root is shown again.
            SpawnFxPool.ReturnEverything();
            DespawnFxPool.ReturnEverything();
            root.ActiveSelf = value;
        }
    }

    /// <summary>
    /// Quest points are the fallback, so a new kind of instance lands in their group until it gets
    /// a case of its own.
    /// </summary>
    public Transform GetParent(IPoiInstance instance) => instance switch
    {
        MonsterInstance => monsters,
        HerbInstance => herbs,
        NestInstance => nests,
        _ => quests,
    };

    /// <summary>Effects are not played while the map is hidden, nor by default in senses mode.</summary>
    public void ShowEffect(Pool<DespawnFX> pool, Vector3 position, bool evenInSenses = false)
    {
        // The flag overrides senses mode, but not a hidden map.
        if (IsShown && (evenInSenses || !senses.IsEnabled))
            pool.Get().Show(position);
    }

    /// <summary>Called when the world's origin has moved.</summary>
    public void Shift(Vector3 offset)
    {
        // The root stays in place and the objects below it are shifted one by one. Inactive views
        // are included, or they would be misplaced when activated.
        foreach (var view in root.GetComponentsInChildren<PoiOnMapController>(includeInactive: true))
            view.Shift(offset);
        foreach (var effect in root.GetComponentsInChildren<DespawnFX>())
            effect.Transform.Position += offset;
        foreach (var particles in root.GetComponentsInChildren<ParticleSystem>())
            particles.Shift(offset);
    }
}
