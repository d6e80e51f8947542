using MorvaneWorld.Data;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Player;
using MorvaneWorld.Protocol;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Hud;

/// <summary>Shows over the map what works on the player at the moment, a sign for each.</summary>
public sealed class PlayerModifiersGUI : SubPanel
{
    private readonly Dictionary<int, PlayerModifierGUISlot> slots = [];
    private PlayerModifiersModule? module;
    private IIntStorage<PlayerModifier>? catalogue;
    private SignalBus signalBus = null!;
    private Container container = null!;

    /// <summary>Hides all of it.</summary>
    public required CanvasGroup Group { get; init; }

    /// <summary>Holds the signs.</summary>
    public required Component Root { get; init; }

    public override void OnInitialize()
    {
        signalBus.Subscribe<PlayerModifiersUpdated>(OnModifiersUpdated);
        signalBus.Subscribe<PlayerModifierRemoved>(OnModifierRemoved);
        signalBus.Subscribe<MenuToggledSignal>(OnMenuToggled);
        signalBus.Subscribe<WindowOpeningSignal>(OnWindowOpening);
        signalBus.Subscribe<AllWindowsClosedSignal>(OnAllWindowsClosed);
        signalBus.Subscribe<OnGameStarted>(OnGameStarted);
        if (module is { Initialized: true })
            Rebuild(module.Modifiers);
    }

    public override void OnShow(object? data)
    {
        Toggle(true);
        foreach (var slot in slots.Values)
            slot.PlayOnShowAnimation();
    }

    public void Toggle(bool show) => Group.FadeTo(show ? 1f : 0f, GUIConstants.FADE_TIME);

    private void Construct(
        SignalBus bus, Container scope, PlayerModifiersModule? modifiersModule = null, IIntStorage<PlayerModifier>? modifiers = null) =>
        (signalBus, container, module, catalogue) = (bus, scope, modifiersModule, modifiers);

    private void OnGameStarted(OnGameStarted signal)
    {
        if (module is not null)
            Rebuild(module.Modifiers);
    }

    private void OnModifiersUpdated(PlayerModifiersUpdated signal) => Rebuild(signal.Modifiers);

    private void OnModifierRemoved(PlayerModifierRemoved signal) => Remove(signal.Value);

    private void OnMenuToggled(MenuToggledSignal signal)
    {
        foreach (var slot in slots.Values)
            slot.ToggleSideText(signal.Opening);
    }

    private void OnWindowOpening(WindowOpeningSignal signal) => Toggle(false);

    private void OnAllWindowsClosed(AllWindowsClosedSignal signal) => Toggle(true);

    private void Rebuild(IReadOnlyList<ExpiringPlayerModifier> modifiers)
    {
        foreach (var gone in slots.Keys.Except(modifiers.Select(modifier => modifier.Id)).ToList())
            Remove(gone);
        foreach (var modifier in modifiers)
        {
            if (slots.TryGetValue(modifier.Id, out var slot))
                slot.UpdateModifier(modifier);
            else
                Add(modifier);
        }
    }

    private void Add(ExpiringPlayerModifier modifier)
    {
        if (module?.ModifiersSettings is not { PlayerModifierGUISlotPrefab: { } template } settings
            || settings.BlacklistedModifierIds.Contains(modifier.Id)
            || catalogue is null || !catalogue.TryGetValue(modifier.Id, out var record))
        {
            return;
        }

        var slot = template.Copy(Root.Transform, container).Require<PlayerModifierGUISlot>();
        var preset = settings.ModifierGUIPresets.FirstOrDefault(known => known.ModifierId == modifier.Id) ?? settings.DefaultGUIPreset;
        slot.Initialize(preset, modifier, record.Name);
        slots.Add(modifier.Id, slot);
        if (Object.ActiveInHierarchy)
            slot.PlayOnShowAnimation();
    }

    private void Remove(int id)
    {
        if (!slots.Remove(id, out var slot))
            return;
        slot.OnRemove();
        slot.Object.Destroy();
    }
}
