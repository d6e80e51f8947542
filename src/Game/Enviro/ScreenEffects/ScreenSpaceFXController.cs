/*
 * Turns signals into full-screen effects, held in one dictionary by lower-case address. A toggle
 * signal adds or removes a user: the first one creates the reference, which starts loading, and
 * the loss of the last one despawns it. Tick removes effects whose lifetime is over and advances
 * the others, or hides them while the module is paused or a suppressor is registered.
 */
namespace MorvaneWorld.Enviro;

/// <summary>Manages full-screen effects. There is one instance per effect, as long as at least one user requests it.</summary>
public sealed class ScreenSpaceFXController(UnifiedLinkFactory links, SignalBus signalBus) : IModule, ITickable
{
    private readonly Dictionary<string, ScreenSpaceFXReference> references = [];
    /// <summary>
    /// Compared by reference, so two owners with equal values count separately, while repeated
    /// requests of one owner count once.
    /// </summary>
    private readonly HashSet<object> suppressors = new(ReferenceEqualityComparer.Instance);

    public bool Initialized { get; private set; }

    public bool Paused { get; private set; }

    public int Priority => ModulesInitializationPriorities.ScreenSpaceFXController;

    public bool Interruptable => true;

    public string InitializationText => "UI/MODULES/SCREEN_SPACE_FX_CONTROLLER";

    public void InitializeModule()
    {
        signalBus.Subscribe<ToggleSSFXInstanceSignal>(OnToggleScreenSpaceFXInstance);
        signalBus.Subscribe<SetSSFXTriggerSignal>(signal => references.GetValueOrDefault(signal.Address)?.SetTrigger(signal.TriggerHash));
        signalBus.Subscribe<SuppressSSFXSignal>(signal =>
        {
            if (signal.IsSuppressed)
                suppressors.Add(signal.Owner);
            else
                suppressors.Remove(signal.Owner);
        });
        Initialized = true;
    }

    public void Hide() => Paused = true;

    public void Resume() => Paused = false;

    public void Tick()
    {
        foreach (var (address, reference) in references)
        {
            // A Dictionary allows Remove during its enumeration, so an expired effect can go at
            // once. Its users are dropped with it, and a later enabling signal loads it anew.
            if (reference.IsOver)
                DespawnScreenSpaceFX(address);
            else
                reference.Tick(isShown: !Paused && suppressors.Count == 0);
        }
    }

    private void OnToggleScreenSpaceFXInstance(ToggleSSFXInstanceSignal signal)
    {
        if (string.IsNullOrEmpty(signal.Address))
            return;
        var address = signal.Address.ToLowerInvariant();
        var reference = references.GetValueOrDefault(address);
        // Users is a set, so a user who enables twice needs to disable only once. Disabling by
        // somebody who is not a user changes nothing.
        if (signal.IsEnabled)
            (references[address] = reference ?? new(links.Create<Template>(this, address))).Users.Add(signal.User);
        else if (reference is not null && reference.Users.Remove(signal.User) && reference.Users.Count == 0)
            DespawnScreenSpaceFX(address);
    }

    private void DespawnScreenSpaceFX(string address)
    {
        if (references.Remove(address, out var reference))
            reference.Despawn();
    }
}
