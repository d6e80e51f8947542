using MorvaneWorld.Player;

namespace MorvaneWorld.Hud;

/// <summary>
/// The player's active modifiers on the map, one icon each: in a column, or in several if there are too many. Their names are shown next to
/// a single column while the menu is open.
/// </summary>
public sealed class PlayerModifiersGUI : SubPanel
{
    private const float MinScale = 0.5f;

    /// <summary>Icons that would have to be smaller than this stand in several columns instead.</summary>
    private const float LegibleScale = 0.75f;
    private const int MaxColumns = 4;

    private readonly Dictionary<int, PlayerModifierGUISlot> slots = [];
    [Inject] private IPlayerModifiers module = null!;
    [Inject] private IIntStorage<PlayerModifier> catalogue = null!;
    [Inject] private SignalBus signalBus = null!;
    [Inject] private Container container = null!;
    private IModifiersHost? host;
    private Transform? home;
    private Vector2 homePosition;
    private bool isMapVisible;
    private bool isMenuOpen;

    /// <summary>Whether the names are placed for the current icons.</summary>
    private bool areNamesPlaced;

    /// <summary>Contains everything, for hiding it.</summary>
    public required CanvasGroup Group { get; init; }

    /// <summary>Parent of the icons.</summary>
    public required Grid Icons { get; init; }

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

    /// <summary>
    /// Arranges the icons in more columns, and makes them smaller, if there are too many above this area. Wide windows have a panel beside
    /// them instead, where they end at the lower edge.
    /// </summary>
    private void FitAbove(Rect area)
    {
        var place = Icons.Rect.ScreenRect;
        var unit = Host.Current.Ui.UnitSize;
        var isBeside = place.X + Icons.CellSize.X * unit < area.X;
        var room = (place.Top - (isBeside ? 0 : area.Top)) / unit;
        var columns = 1;
        while (columns < MaxColumns && room / HeightIn(columns) < (isBeside ? 1 : LegibleScale))
            columns++;
        if (columns != Icons.Columns || !areNamesPlaced)
        {
            Icons.Columns = columns;
            areNamesPlaced = true;
            ShowNames();
        }

        var scale = Math.Clamp(room / HeightIn(columns), MinScale, 1);
        Icons.Transform.LocalScale = new Vector3(scale, scale, 1);
    }

    private float HeightIn(int columns)
    {
        var rows = (slots.Count + columns - 1) / columns;
        return rows * (Icons.CellSize.Y + Icons.RowSpacing!.Value) - Icons.RowSpacing.Value + Icons.Padding.Vertical;
    }

    private void ShowNames()
    {
        foreach (var slot in slots.Values)
            slot.ToggleSideText(isMenuOpen && Icons.Columns == 1);
    }

    private void OnGameStarted(OnGameStarted signal) => UpdatePlayerModifiersGUI(module.Modifiers);

    private void OnModifiersUpdated(PlayerModifiersUpdated signal) => UpdatePlayerModifiersGUI(signal.Modifiers);

    private void OnModifierRemoved(PlayerModifierRemoved signal) => Remove(signal.Value);

    private void OnMenuToggled(MenuToggledSignal signal)
    {
        isMenuOpen = signal.Opening;
        ShowNames();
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
            home = Icons.Transform.Parent;
            homePosition = Icons.Rect.AnchoredPosition;
            Icons.Transform.SetParent(window.ModifiersRoot, keepWorldPose: false);
            Icons.Rect.AnchoredPosition = Vector2.Zero;
        }

        isMenuOpen = false;
        ShowNames();
        Toggle(true);
    }

    private void OnWindowClosed(WindowClosed closed)
    {
        if (closed.Window is not IModifiersHost || home is null)
            return;
        Icons.Transform.SetParent(home, keepWorldPose: false);
        Icons.Rect.AnchoredPosition = homePosition;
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

        var slot = template.Copy(Icons.Transform, container).Require<PlayerModifierGUISlot>();
        var preset = settings.ModifierGUIPresets.FirstOrDefault(known => known.ModifierId == modifier.Id) ?? settings.DefaultGUIPreset;
        slot.Initialize(preset, modifier, record.Name);
        slots.Add(modifier.Id, slot);
        areNamesPlaced = false;
        if (isMapVisible)
            slot.PlayOnShowAnimation();
    }

    private void Remove(int id)
    {
        if (!slots.Remove(id, out var slot))
            return;
        areNamesPlaced = false;
        if (isMapVisible)
            slot.OnRemove();
        // At once, because the places of the others depend on their order.
        slot.Object.DestroyNow();
    }
}
