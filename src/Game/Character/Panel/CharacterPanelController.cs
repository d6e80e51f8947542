using System.Collections;
using MorvaneWorld.Analytics;
using MorvaneWorld.Player;

namespace MorvaneWorld.Character;

/// <summary>The character panel: appearance, skills and path, with a drawer for equipment and trophies.</summary>
public sealed class CharacterPanelController : GuiPanel
{
    [Inject] private IPlayerInventory inventory = null!;

    public required EquipmentButton SwordsButton { get; init; }

    public required EquipmentButton ArmorsButton { get; init; }

    public required Button TrinketsButton { get; init; }

    public required CharacterItemsPanel ItemsPanel { get; init; }

    /// <summary>Unlike the base's close button, it closes an open drawer first.</summary>
    public required Button BackButton { get; init; }

    public override GUIPanelIdentifier PanelIdentifier => GUIPanelIdentifier.Character;

    public override MapState MapState => MapState.Character;

    public override void Show(GUIPanelData? data)
    {
        Slides!.TransitionToByIndex((data as CharacterPanelData)?.GetShowTabX() ?? 0);
        RefreshNavigationIcons();
        base.Show(data);
    }

    public override void Hide()
    {
        base.Hide();
        SwordsButton.ClearItem();
        ArmorsButton.ClearItem();
    }

    public override void Back()
    {
        if (ItemsPanel.IsOpen)
            ItemsPanel.Dismiss();
        else
            base.Back();
    }

    protected override void Initialize()
    {
        Slides!.OnTransitionEnd += OnPanelTransitionEnd;
        BackButton.OnClick(Back);
        SwordsButton.SlotButton!.OnClick(() => ToggleItems<Sword>(ItemsPanel.Swords));
        ArmorsButton.SlotButton!.OnClick(() => ToggleItems<Armor>(ItemsPanel.Armors));
        TrinketsButton.OnClick(() => ToggleItems<TrophyObtained>(ItemsPanel.Trinkets));
        SignalBus.Subscribe<PlayerEquippedItemSignal>(RefreshNavigationIcons);
        SignalBus.Subscribe<PlayerGenderChangedSignal>(RefreshNavigationIcons);
        StartRoutine(WaitForLayout());
    }

    // Lists can centre an entry only after the layout has been calculated.
    private IEnumerator WaitForLayout()
    {
        yield return null;
        yield return null;
        OnLoadingComplete();
    }

    /// <summary>
    /// Beside an open list the buttons remain visible. That of the open one closes it, but not by the second half of a double click.
    /// </summary>
    private void ToggleItems<T>(ItemsView view)
    {
        if (ItemsPanel.Shown != view)
            SignalBus.SafeFire(new ShowCharacterItemsPanelSignal<T>());
        else if (ItemsPanel.IsVisible)
            ItemsPanel.Dismiss();
    }

    private void RefreshNavigationIcons()
    {
        SwordsButton.AssignItem(inventory.EquippedSword);
        ArmorsButton.AssignItem(inventory.EquippedArmor);
    }

    // On the other tabs a horizontal drag rotates the avatar or changes the filter.
    private void OnPanelTransitionEnd(int index)
    {
        Slides!.EnableDragging = index == (int)CharacterTab.MorvanePath;
        var wasBeside = !ItemsPanel.Above.Object.ActiveSelf;
        ItemsPanel.Place(isBeside: Slides.ShowsAll);
        foreach (var part in SubPanels)
            part.OnSlidesTransitionEnd(index);
        // The window has become narrow. The open drawer belongs to the figure.
        if (wasBeside && !Slides.ShowsAll && ItemsPanel.IsOpen)
            Slides.TransitionToByIndex((int)CharacterTab.Character);
    }
}
