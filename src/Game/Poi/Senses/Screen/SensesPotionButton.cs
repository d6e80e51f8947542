/*
 * Offers the first potion stack that is not empty. Refresh derives the whole display from the
 * inventory, the cooldown and the monsters nearby; it runs when the inventory changes, at a frame
 * interval, and when a cooldown starts or ends. Drink starts the graph, whose callback begins the
 * cooldown and asks SensesDetection to reveal monsters. The potion is not taken from the inventory
 * here but by SensesDetection after a successful response.
 */
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;

namespace MorvaneWorld.Poi;

/// <summary>Shows the player's first senses potion, and uses it: first its graph, then the detection, then a cooldown.</summary>
public sealed class SensesPotionButton : Component
{
    private const float SensesPotionCooldown = 2;

    /// <summary>In frames. Monsters come and go while the player walks.</summary>
    private const int CheckInterval = 30;

    [Inject] private IIntStorage<SensesPotion> catalogue = null!;
    [Inject] private IBehaviourGraphModule graphs = null!;
    [Inject] private SensesDetection detection = null!;
    [Inject] private MorvaneSensesWave wave = null!;
    [Inject] private SignalBus signalBus = null!;
    private PlayerStorage<SensesPotion> ownedPotions = null!;
    /// <summary>
    /// The potion whose name and sprite are displayed. Its sprite is loaded on behalf of this
    /// button and must be unloaded when it changes.
    /// </summary>
    private SensesPotion? shown;
    private float cooldownLeft;

    public required Button Button { get; init; }

    public required Image Icon { get; init; }

    public required Label ItemName { get; init; }

    public required Label CounterText { get; init; }

    /// <summary>What the potion does, or why it cannot be drunk now.</summary>
    public required Label Hint { get; init; }

    /// <summary>Receives the remaining fraction of the cooldown.</summary>
    public required Action<float> ShowCooldown { get; init; }

    public Color ItemUnavailableColor { get; init; } = Color.White.WithAlpha(0.35f);

    private CountableItem<SensesPotion>? UsedPotion => ownedPotions.GetAll().FirstOrDefault(stack => stack.Countable.Quantity > 0);

    private void Construct(IPlayerInventory inventory)
    {
        ownedPotions = inventory.OwnedSensesPotions;
        Button.OnClick(Drink);
    }

    protected override void OnEnabled()
    {
        // Needs the inventory from Construct.
        ownedPotions.Updated += Refresh;
        Refresh();
    }

    protected override void OnDisabled()
    {
        ownedPotions.Updated -= Refresh;
        shown?.UnloadSprite(this);
        // Makes the Refresh of the next OnEnabled load the sprite again.
        shown = null;
    }

    protected override void OnUpdate()
    {
        if (Host.Current.Clock.FrameNumber % CheckInterval == 0)
            Refresh();
        if (cooldownLeft == 0)
            return;
        // Stops at exactly 0, so the comparisons with 0 are reliable. With 0.5 of 2 seconds left,
        // ShowCooldown receives 0.25.
        cooldownLeft = MathF.Max(0, cooldownLeft - Host.Current.Clock.FrameTime);
        ShowCooldown(cooldownLeft / SensesPotionCooldown);
        if (cooldownLeft == 0)
            Refresh();
    }

    /// <summary>While the potion's graph is running, the graph module refuses further clicks.</summary>
    private void Drink()
    {
        if (UsedPotion?.Item is not { } potion)
            return;
        signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.SensesPotion));
        graphs.StartFalconGraph((_, _) =>
        {
            // The button may have been destroyed while the graph was running.
            if (IsDestroyed)
                return;
            // Set before Refresh, which then disables the button.
            cooldownLeft = SensesPotionCooldown;
            Refresh();
            signalBus.SafeFire(new TryDetectMonstersSignal(potion));
        });
    }

    private void Refresh()
    {
        var stack = UsedPotion;
        CounterText.Text = $"{stack?.Countable.Quantity ?? 0}";
        var canReveal = detection.CanReveal;
        // While the ring still has plates to reach, the monsters already count as discovered and
        // canReveal may be false. The hint then does not yet claim that nothing is hidden,
        // although the button is disabled.
        Hint.Text = Texts.Translate(canReveal || wave.IsRevealing ? "UI/PANELS/SENSES/DRINK_HINT" : "UI/PANELS/SENSES/NOTHING_HIDDEN");
        Button.Interactable = stack is not null && cooldownLeft == 0 && canReveal;
        Icon.Color = Button.Interactable ? Color.White : ItemUnavailableColor;
        // Without a potion the first one of the catalogue is displayed, with a count of 0 and a
        // disabled button.
        var potion = stack?.Item ?? catalogue.GetFirst();
        if (potion == shown)
            return;
        shown?.UnloadSprite(this);
        shown = potion;
        ItemName.Text = potion.Name;
        potion.LoadSprite(this, () => Icon.Sprite = potion.Image);
    }
}
