/*
 * Shows the state of sign casting on the HUD. Construct subscribes to the signals, Init binds the
 * module and player of a fight, and Cleanup releases them. In between, OnUpdate polls the module
 * for cooldown and drawing time, while signals switch between the button and the drawing UI. A
 * button press only fires a signal; the display changes when SignsModuleToggledSignal arrives.
 */
using MorvaneWorld.Encounter;

namespace MorvaneWorld.Combat;

/// <summary>The HUD's sign button and the drawing UI: available shapes, remaining time and the "try again" message.</summary>
public sealed class SignsController : EncounterUIComponent
{
    private const float FadeTime = 0.3f;

    [Inject] private SignalBus signalBus = null!;
    private SignsModule? signsModule;
    private PlayerCharacter? player;
    /// <summary>
    /// While false, Show does nothing, so a general request to show the HUD can't bring the button
    /// back. Cleanup resets it to true.
    /// </summary>
    private bool canCast = true;
    private bool playerEngaged;

    /// <summary>Needs the bool parameter "Cooldown".</summary>
    public required Animator Animator { get; init; }

    public required Button Button { get; init; }

    /// <summary>Hidden while a sign is drawn.</summary>
    public required SceneObject ButtonContent { get; init; }

    public required UiCanvas AvailableCanvas { get; init; }

    public required FadeImage SignsVignette { get; init; }

    public required SceneObject TryAgain { get; init; }

    public required Image Cooldown { get; init; }

    public required Image TimeFill { get; init; }

    public required IReadOnlyList<EncounterSignIcon> SignsIcons { get; init; }

    public required IReadOnlyList<SignCharge> Charges { get; init; }

    /// <summary>
    /// Cleanup does not undo these subscriptions, so this is not part of the setup for each fight.
    /// Handlers can run while no module or player is set.
    /// </summary>
    public void Construct()
    {
        Button.OnClick(OnButtonPressed);
        signalBus.Subscribe<SignsModuleToggledSignal>(OnToggled);
        signalBus.Subscribe<SignsDrawing>(OnDrawing);
        signalBus.Subscribe<SignsDrawingFailed>(OnDrawingFailed);
        signalBus.Subscribe<OnPlayerEngaged>(OnPlayerEngaged);
    }

    public void Init(SignsModule? signsModule, PlayerCharacter player)
    {
        this.signsModule = signsModule;
        this.player = player;
        playerEngaged = false;
        AvailableCanvas.Enabled = false;
        TryAgain.ActiveSelf = false;
        canCast = signsModule?.CanCastSigns() == true;
        if (!canCast)
            Hide();
        // Zip stops at the shorter list: signs without an icon are not shown, and surplus icons
        // stay hidden as Cleanup left them.
        foreach (var (icon, sign) in SignsIcons.Zip(signsModule?.AvailableSigns ?? []))
        {
            icon.Set(sign);
            icon.Object.ActiveSelf = true;
        }
    }

    public override void Show()
    {
        if (!canCast)
            return;
        // Also true without a module. Only a drawing in progress hides the content.
        ButtonContent.ActiveSelf = signsModule is not { IsEnabled: true };
        TryAgain.ActiveSelf = false;
        base.Show();
    }

    public override void Cleanup()
    {
        foreach (var icon in SignsIcons)
            icon.Object.ActiveSelf = false;
        signsModule = null;
        player = null;
        canCast = true;
    }

    public void OnCannotCastSigns()
    {
        canCast = false;
        Hide();
    }

    /// <summary>Animation event at the end of the cooldown.</summary>
    public void PlayAvailableSfx()
    {
        // The animation can finish at any time, so the sound is limited to an engaged player who
        // can cast and is not already drawing.
        if (playerEngaged && canCast && signsModule is { IsEnabled: false })
            signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.CombatSign));
    }

    protected override void OnUpdate()
    {
        if (signsModule is null)
            return;
        var isReady = signsModule.CooldownController.CanBeCasted();
        Button.Interactable = isReady;
        Animator.SetBool(AnimatorHashes.Cooldown, !isReady);
        var recovered = signsModule.CooldownController.GetCooldownPercentage();
        Cooldown.FillAmount = 1 - recovered;
        // A charge lights up once its whole share has recovered: with 4 charges and 0.5 recovered,
        // 2 reaches the thresholds 1 and 2 but not 3, so two are lit.
        for (var i = 0; i < Charges.Count; i++)
            Charges[i].SetState(recovered * Charges.Count >= i + 1);
        TimeFill.FillAmount = signsModule.GetDrawTimePercentage();
    }

    private void OnButtonPressed()
    {
        // Ignores the click while the pointer counts as held down by the player, and when there is
        // no player, as the pattern fails on null.
        if (player is { Input.IsPointerHeldDownByPlayer: false })
            signalBus.SafeFire(new SignsButtonPressedSignal());
    }

    private void OnToggled(SignsModuleToggledSignal signal)
    {
        ButtonContent.ActiveSelf = !signal.IsEnabled;
        AvailableCanvas.Enabled = signal.IsEnabled;
        TryAgain.ActiveSelf = false;
        // The fade is registered under this object, and RemoveFade must pass the same key to lift
        // it.
        if (signal.IsEnabled)
            SignsVignette.FadeTo(FadeImage.SignsPriority, this, FadeTime, Color.Black);
        else
            SignsVignette.RemoveFade(this);
    }

    private void OnDrawing(SignsDrawing signal) => TryAgain.ActiveSelf = false;

    private void OnDrawingFailed(SignsDrawingFailed signal)
    {
        // After a timeout no further stroke is accepted, so there is nothing to try again.
        // Otherwise the message stays until the next stroke fires SignsDrawing.
        TryAgain.ActiveSelf = !signal.TimedOut;
        // Above the monster's head, which is higher in a wide window.
        ((RectTransform)TryAgain.Transform).AnchoredPosition = new(0, ScreenMetrics.IsWide ? -230 : -520);
    }

    private void OnPlayerEngaged() => playerEngaged = true;
}
