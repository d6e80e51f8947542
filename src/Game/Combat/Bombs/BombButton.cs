/*
 * Shows the bombs left in a fight and turns a click into a throw request, which the player's brain
 * carries out later. Init binds a module, and each update reads its state again through Refresh,
 * where the decision to show or hide is made. Show and Hide only record what the HUD wants and
 * then refresh.
 */
using MorvaneWorld.Encounter;
using MorvaneWorld.Items;

namespace MorvaneWorld.Combat;

/// <summary>The HUD's bomb button. Visible while the HUD enables it, bombs are left and no bomb is in flight.</summary>
public sealed class BombButton : EncounterUIComponent
{
    private const int MaxShown = 1000;

    private Bomb3DModule? bombModule;
    private bool isHiddenByHud;
    private int shownQuantity;
    private int shownSeconds;

    public required Image Icon { get; init; }

    public required CountBadge Label { get; init; }

    public required Button Button { get; init; }

    public required Image Cooldown { get; init; }

    /// <summary>The remaining seconds of the cooldown.</summary>
    public required Label CooldownText { get; init; }

    public Item? Thrown => bombModule?.BombController.Bomb;

    public void Init(Bomb3DModule? module)
    {
        // Must run before the module is replaced, because it unloads the sprite of the bomb bound
        // so far.
        Cleanup();
        bombModule = module;
        // Refresh reaches the label only with a quantity above 0, so 0 never equals it and the new
        // module's count is written at the first visible refresh.
        shownQuantity = 0;
        Icon.Enabled = false;
        if (module?.BombController.Bomb is { } bomb)
            bomb.LoadSprite(this, () =>
            {
                Icon.Sprite = bomb.Image;
                Icon.Enabled = true;
            });
        Refresh();
    }

    public override void Show()
    {
        isHiddenByHud = false;
        Refresh();
    }

    public override void Hide()
    {
        isHiddenByHud = true;
        Refresh();
    }

    public override void Cleanup()
    {
        bombModule?.BombController.Bomb.UnloadSprite(this);
        bombModule = null;
    }

    protected override void OnCreated() => Button.OnClick(OnButtonClick);

    protected override void OnUpdate() => Refresh();

    private void Refresh()
    {
        if (isHiddenByHud || bombModule is not { ThrowRequested: false, BombController: { IsIdling: true, Quantity: > 0 } controller })
        {
            // The base method, because this class's own Hide would set isHiddenByHud and call
            // Refresh again without end.
            base.Hide();
            return;
        }

        base.Show();
        var cooldown = bombModule.CooldownController;
        Button.Interactable = cooldown.CanBeCasted();
        Cooldown.FillAmount = 1 - cooldown.GetCooldownPercentage();
        // Rounded up: 0.2 seconds left still show as 1, and the text goes empty only at 0.
        ShowSeconds((int)MathF.Ceiling(cooldown.GetCurrentCooldown()));
        if (shownQuantity != controller.Quantity)
            Label.Set(shownQuantity = controller.Quantity, showQuantityOne: true, MaxShown);
    }

    private void ShowSeconds(int seconds)
    {
        if (shownSeconds == seconds)
            return;
        shownSeconds = seconds;
        CooldownText.Text = seconds > 0 ? seconds.ToString(Texts.Culture) : "";
    }

    private void OnButtonClick()
    {
        bombModule?.RequestThrow();
        // RequestThrow has just set ThrowRequested, so this hides the button at once rather than
        // at the next update.
        Refresh();
    }
}
