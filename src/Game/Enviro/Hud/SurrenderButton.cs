using MorvaneWorld.Analytics;
using MorvaneWorld.Encounter;
using MorvaneWorld.World;

namespace MorvaneWorld.Enviro;

/// <summary>The surrender button, also triggered by Escape. Asks for confirmation, and fires the surrender signal.</summary>
public sealed class SurrenderButton : EncounterUIComponent
{
    [Inject] private SignalBus signalBus = null!;
    [Inject] private EnviroMechanicModule slot = null!;
    [Inject] private FadeController fade = null!;
    private PopupTemplateContent? popupContent;
    private bool mechanicEnded;
    private bool isLeaving;

    public required Button FleeButton { get; init; }

    public override void Show()
    {
        // The end of a finisher can be reported after the end of the fight.
        if (!mechanicEnded)
            base.Show();
    }

    public override void Cleanup()
    {
        if (popupContent is not null)
            signalBus.SafeFire(new CloseWindow(popupContent));
    }

    private void Construct()
    {
        FleeButton.OnClick(AskForConfirmation);
        signalBus.Subscribe<SurrenderClickSignal>(OnBackKey);
        signalBus.Subscribe<EnviroLoadingSignal>(Reset);
        signalBus.Subscribe<EnviroMechanicReady>(Reset);
        signalBus.Subscribe<EnviroMechanicEnded>(() => mechanicEnded = true);
        signalBus.Subscribe<EnviroExitRequested>(() => isLeaving = true);
        signalBus.Subscribe<EnviroUnloaded>(Cleanup);
        signalBus.Subscribe<WindowClosed>(closed => Forget(closed.Content));
        signalBus.Subscribe<WindowDropped>(dropped => Forget(dropped.Content));
    }

    private void Reset()
    {
        mechanicEnded = false;
        isLeaving = false;
    }

    /// <summary>Plays the sound of the button, which can be hidden.</summary>
    private void OnBackKey()
    {
        var wasAsking = popupContent is not null;
        AskForConfirmation();
        if (!wasAsking && popupContent is not null)
            signalBus.SafeFire(new PlayAudioFromTagSignal(this, AudioEventTag.GlobalDeselect));
    }

    private void AskForConfirmation()
    {
        // On the black screen before a fight nobody would see the question, and the fight would wait for the answer. The black picture of a
        // dialogue is below windows.
        if (popupContent is not null || mechanicEnded || isLeaving || fade is { IsCovering: true, Canvas.Order: > CanvasOrder.Windows })
            return;
        var question = slot.CurrentMechanicType switch
        {
            EnviroMechanicType.Presentation => "UI/ENVIRO/LEAVE_PRESENTATION",
            EnviroMechanicType.Dialog or EnviroMechanicType.Investigation => "UI/ENVIRO/LEAVE_SCENE",
            _ => "UI/PANELS/SURRENDER_WINDOW/INFO",
        };
        popupContent = new SimplePopupTemplate.Content { LosesSomething = slot.CurrentMechanicType != EnviroMechanicType.Presentation }
            .Add(PopupProperty.Text01, Texts.Translate(question))
            .Add(PopupProperty.AcceptButton, Texts.Translate("COMMON/LEAVE"))
            .Add(PopupProperty.AcceptButton, AcceptButtonHandler)
            .Add(PopupProperty.CancelButton, Texts.Translate("COMMON/CANCEL"))
            .Add(PopupProperty.CancelButton, Cleanup)
            .SetOnCloseAction(OnSurrenderWindowClosed);
        // The player cannot defend themselves while the question covers the fight.
        slot.Hold(slot.CurrentMechanicType == EnviroMechanicType.Fight);
        signalBus.SafeFire(new ShowWindow(popupContent, hideCurrentWindow: true));
        signalBus.SafeFire(new DirectFadeEnviroUi(false));
    }

    private void Forget(IWindowContent? closed)
    {
        if (closed != popupContent)
            return;
        popupContent = null;
        slot.Hold(false);
    }

    private void OnSurrenderWindowClosed()
    {
        if (!isLeaving)
            signalBus.SafeFire(new DirectFadeEnviroUi(true));
    }

    private void AcceptButtonHandler()
    {
        if (mechanicEnded || isLeaving)
            return;
        isLeaving = true;
        signalBus.SafeFire(new OnEncounterSurrender(ShouldFade: true));
        Cleanup();
    }
}
