using MorvaneWorld.Onboarding;
using MorvaneWorld.ShopKeeper;
using MorvaneWorld.Story;

namespace MorvaneWorld.Hud;

/// <summary>Shortcut buttons from the map to shop, contracts and friends. Hidden during the tutorial.</summary>
public sealed class MapButtons : SubPanel
{
    [Inject] private IShopKeeper shopKeeper = null!;
    [Inject] private SignalBus signalBus = null!;

    public required SceneObject BottomButtons { get; init; }

    public required Button ShopButton { get; init; }

    public required Image ShopIcon { get; init; }

    public required Sprite NormalShopSprite { get; init; }

    /// <summary>Icon of the shop button while the shopkeeper has a new dialogue.</summary>
    public required Sprite OrvikShopIcon { get; init; }

    public required SceneObject ShopPulse { get; init; }

    public required Button ContractsButton { get; init; }

    public required Button FriendsButton { get; init; }

    /// <summary>Point at the contracts button until the player has opened the panel.</summary>
    public required IReadOnlyList<TutorialArrow> TasksArrows { get; init; }

    public override void OnInitialize()
    {
        ShopButton.OnClick(() => signalBus.SafeFire(new OpenPanelSignal(GUIPanelIdentifier.Shop)));
        ContractsButton.OnClick(() => signalBus.SafeFire(new OpenPanelSignal(GUIPanelIdentifier.Tasks)));
        FriendsButton.OnClick(() => signalBus.SafeFire(new OpenPanelSignal(GUIPanelIdentifier.Social)));
        signalBus.Subscribe<ToggleBottomMenuButtons>(toggle => BottomButtons.ActiveSelf = toggle.Enabled);
        signalBus.Subscribe<FactDatabaseUpdatedSignal>(RefreshShopButton);
        signalBus.Subscribe<PanelOpenedSignal>(OnPanelOpened);
    }

    public override void OnShow(object? data)
    {
        foreach (var arrow in TasksArrows)
            arrow.RefreshVisibility();
        RefreshShopButton();
    }

    public void RefreshShopButton()
    {
        var wantsToTalk = shopKeeper.ShopKeeperWantsToTalk;
        ShopPulse.ActiveSelf = wantsToTalk;
        ShopIcon.Sprite = wantsToTalk ? OrvikShopIcon : NormalShopSprite;
    }

    private void OnPanelOpened(PanelOpenedSignal opened)
    {
        if (opened.PanelIdentifier != GUIPanelIdentifier.Tasks)
            return;
        foreach (var arrow in TasksArrows.Where(arrow => arrow.Object.ActiveSelf))
            arrow.FinishTutorial();
    }
}
