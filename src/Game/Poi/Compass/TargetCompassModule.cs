/*
 * Creates, removes, pulses and hides the arrows in response to signals. Create takes an arrow from
 * the pool and adds it to the list; Clear is the way back, used for a clear signal, a lost target
 * and an arrow that makes room for a new one. Visibility depends on two flags, which are applied
 * to the whole list when one is set and to each new arrow.
 */
using MorvaneWorld.Character;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>Adds an arrow around the avatar that points to the target, unless one with this identifier exists.</summary>
public sealed record CreateTargetCompassSignal(string Identifier, Transform Target);

public sealed record ClearTargetCompassSignal(string Identifier);

/// <summary>Plays an animation that highlights the arrows.</summary>
public sealed record TargetCompassPulseSignal;

/// <param name="TargetCompassPrefab">Needs a <see cref="TargetCompass"/>.</param>
public sealed record TargetCompassModuleSettings(Template TargetCompassPrefab)
{
    public int MaxCompasses { get; init; } = 3;

    public Vector3 CompassScale { get; init; } = Vector3.One;
}

/// <summary>Manages the arrows around the avatar. Above the maximum number the oldest one is removed.</summary>
public sealed class TargetCompassModule : IHiddenWithMap
{
    /// <summary>
    /// In order of creation, so index 0 is the oldest.
    /// </summary>
    private readonly List<TargetCompass> targetCompasses = [];
    private readonly TargetCompassModuleSettings settings;
    private readonly ObjectPool<TargetCompass, CreateTargetCompassSignal> pool;
    private readonly PlayerModule player;
    /// <summary>
    /// Kept apart from the close-up flag, so that the end of one reason does not show the arrows
    /// while the other still applies.
    /// </summary>
    private bool isMapHidden;
    private bool isCloseUp;

    public TargetCompassModule(
        TargetCompassModuleSettings settings, ObjectPool<TargetCompass, CreateTargetCompassSignal> pool, PlayerModule player,
            SignalBus signalBus)
    {
        this.settings = settings;
        this.pool = pool;
        this.player = player;
        signalBus.Subscribe<CreateTargetCompassSignal>(Create);
        // An unknown identifier gives null, which Clear ignores.
        signalBus.Subscribe<ClearTargetCompassSignal>(clear => Clear(GetCompassByIdentifier(clear.Identifier)));
        signalBus.Subscribe<TargetCompassPulseSignal>(() => targetCompasses.ForEach(compass => compass.PlayCompassAnimation()));
        // The arrow is drawn over everything on the map, and would cover the monster.
        signalBus.Subscribe<ToggleCombatPreparationCameraSignal>(camera => SetHidden(isMapHidden, camera.IsEnabled));
    }

    public bool Initialized { get; private set; }

    public int Priority => ModulesInitializationPriorities.TargetCompassModule;

    public bool Interruptable => false;

    public string InitializationText => "UI/MODULES/TARGET_COMPASS_MODULE";

    public void InitializeModule() => Initialized = true;

    public void Hide() => SetHidden(true, isCloseUp);

    public void Resume() => SetHidden(false, isCloseUp);

    public TargetCompass? GetCompassByIdentifier(string identifier) => targetCompasses.Find(compass => compass.Identifier == identifier);

    private void SetHidden(bool mapHidden, bool closeUp)
    {
        isMapHidden = mapHidden;
        isCloseUp = closeUp;
        targetCompasses.ForEach(ApplyVisibility);
    }

    private void ApplyVisibility(TargetCompass compass) => compass.ToggleVisibility(!isMapHidden && !isCloseUp);

    private void Create(CreateTargetCompassSignal request)
    {
        // A repeated identifier is ignored, so the existing arrow keeps its target. To point it
        // elsewhere, clear it first.
        if (string.IsNullOrEmpty(request.Identifier) || GetCompassByIdentifier(request.Identifier) is not null)
            return;
        // With a maximum of 3, the fourth request removes the first arrow before the new one is
        // taken from the pool.
        if (targetCompasses.Count >= settings.MaxCompasses)
            Clear(targetCompasses[0]);
        var compass = pool.Spawn(request, player.Transform);
        compass.Compass.LocalScale = settings.CompassScale;
        // Has to be set at each spawn, because the arrow drops it when it is despawned.
        compass.TargetLost = Clear;
        // A spawned arrow switches itself on, so one created while the map is hidden must be
        // switched off here.
        ApplyVisibility(compass);
        targetCompasses.Add(compass);
    }

    private void Clear(TargetCompass? compass)
    {
        // Only an arrow still in the list goes back, so a second call for the same one does not
        // despawn it twice.
        if (compass is not null && targetCompasses.Remove(compass))
            pool.Despawn(compass);
    }
}
