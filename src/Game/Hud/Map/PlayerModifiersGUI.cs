using MorvaneWorld.Data;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Player;
using MorvaneWorld.Protocol;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Hud;

/// <summary>The list of the player's active modifiers on the map, one icon each.</summary>
public sealed class PlayerModifiersGUI : SubPanel
{
    private const float SmallestScale = 0.5f;

    private readonly Dictionary<int, PlayerModifierGUISlot> slots = [];
    [Inject] private IPlayerModifiers module = null!;
    [Inject] private IIntStorage<PlayerModifier> catalogue = null!;
    [Inject] private SignalBus signalBus = null!;
    [Inject] private Container container = null!;
    private IModifiersHost? host;
    private Transform? home;
    private Vector2 homePosition;
    private bool isMapVisible;

    /// <summary>Contains everything, for hiding it.</summary>
    public required CanvasGroup Group { get; init; }

    /// <summary>Parent of the icons.</summary>
    public required Component Root { get; init; }

    public required float IconWidth { get; init; }

    /// <summary>Below the icons while they are on the map.</summary>
    public RectTransform? MapButtons { get; set; }

    public override void OnInitialize()
    {
        signalBus.Subscribe<PlayerModifiersUpdated>(OnModifiersUpdated);
        signalBus.Subscribe<PlayerModifierRemoved>(OnModifierRemoved);
        signalBus.Subscribe<MenuToggledSignal>(OnMenuToggled);
        signalBus.Subscribe<WindowOpeningSignal>(OnWindowOpening);
        signalBus.Subscribe<AllWindowsClosedSignal>(OnAllWindowsClosed);
        signalBus.Subscribe<WindowShownSignal>(OnWindowShown);
        signalBus.Subscribe<WindowClosed>(OnWindowClosed);
        signalBus.Subscribe<OnGameStarted>(OnGameStarted);
        UpdatePlayerModifiersGUI(module.Modifiers);
    }

    public override void OnShow(object? data) => isMapVisible = true;

    public override void OnHide() => isMapVisible = false;

    /// <summary>Called when the HUD has appeared. Plays the animations of icons that were added in the meantime.</summary>
    public void PlayAppearances()
    {
        Toggle(true);
        foreach (var slot in slots.Values)
            slot.PlayOnShowAnimation();
    }

    public void Toggle(bool show)
    {
        Group.BlocksPointer = show;
        Host.Current.Tweens.Kill(Group);
        Group.FadeTo(show ? 1f : 0f, GUIConstants.FADE_TIME);
    }

    protected override void OnUpdate()
    {
        if ((host?.MainPanel ?? MapButtons) is { } neighbour)
            FitAbove(neighbour.ScreenRect);
    }

    /// <summary>Makes the icons smaller if there are too many above this area. Wide windows have a panel beside them instead.</summary>
    private void FitAbove(Rect area)
    {
        var icons = Root.Rect.ScreenRect;
        var unit = Host.Current.Ui.UnitSize;
        var isBeside = icons.X + IconWidth * unit < area.X;
        var scale = isBeside ? 1 : Math.Clamp((icons.Top - area.Top) / (Root.Rect.Size.Y * unit), SmallestScale, 1);
        Root.Transform.LocalScale = new Vector3(scale, scale, 1);
    }

    private void OnGameStarted(OnGameStarted signal) => UpdatePlayerModifiersGUI(module.Modifiers);

    private void OnModifiersUpdated(PlayerModifiersUpdated signal) => UpdatePlayerModifiersGUI(signal.Modifiers);

    private void OnModifierRemoved(PlayerModifierRemoved signal) => Remove(signal.Value);

    private void OnMenuToggled(MenuToggledSignal signal)
    {
        foreach (var slot in slots.Values)
            slot.ToggleSideText(signal.Opening);
    }

    private void OnWindowOpening(WindowOpeningSignal signal) => Toggle(false);

    private void OnAllWindowsClosed(AllWindowsClosedSignal signal) => Toggle(true);

    private void OnWindowShown(WindowShownSignal shown)
    {
        if (shown.Window is not IModifiersHost window)
            return;
        host = window;
        if (home is null)
        {
            home = Root.Transform.Parent;
            homePosition = Root.Rect.AnchoredPosition;
            Root.Transform.SetParent(window.ModifiersRoot, keepWorldPose: false);
            Root.Rect.AnchoredPosition = Vector2.Zero;
        }

        foreach (var slot in slots.Values)
            slot.ToggleSideText(false);
        Toggle(true);
    }

    private void OnWindowClosed(WindowClosed closed)
    {
        if (closed.Window is not IModifiersHost || home is null)
            return;
        Root.Transform.SetParent(home, keepWorldPose: false);
        Root.Rect.AnchoredPosition = homePosition;
        home = null;
        host = null;
    }

    private void UpdatePlayerModifiersGUI(IReadOnlyList<ExpiringPlayerModifier> modifiers)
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
        if (module.ModifiersSettings is not { PlayerModifierGUISlotPrefab: { } template } settings
            || settings.BlacklistedModifierIds.Contains(modifier.Id)
            || !catalogue.TryGetValue(modifier.Id, out var record))
        {
            return;
        }

        var slot = template.Copy(Root.Transform, container).Require<PlayerModifierGUISlot>();
        var preset = settings.ModifierGUIPresets.FirstOrDefault(known => known.ModifierId == modifier.Id) ?? settings.DefaultGUIPreset;
        slot.Initialize(preset, modifier, record.Name);
        slots.Add(modifier.Id, slot);
        if (isMapVisible)
            slot.PlayOnShowAnimation();
    }

    private void Remove(int id)
    {
        if (!slots.Remove(id, out var slot))
            return;
        if (isMapVisible)
            slot.OnRemove();
        slot.Object.Destroy();
    }
}
