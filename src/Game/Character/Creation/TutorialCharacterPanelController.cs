/*
 * Leads through the two steps and the naming request. Show starts with the heads, the continue
 * button leads to the name, and a name that passes the client's checks reaches OnNameSet, which
 * sends it. A refusal shows an error and permits another try; an acceptance stores the name, waits
 * for the optional fade and closes the window. Two fields carry the state between these callbacks:
 * nameRequest, which blocks going back and sending again, and canCloseCharacterPanel, which is set
 * once creation has finished.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Player;

namespace MorvaneWorld.Character;

/// <summary>Character creation: first the head, then the name. The player cannot leave before the server has accepted a name.</summary>
public sealed class TutorialCharacterPanelController : AnimatedWindow<TutorialCharacterPanelData>
{
    /// <summary>Parameter of <see cref="Steps"/>: true in the name step.</summary>
    public const string NameSelect = "NameSelect";

    [Inject] private IClientWorker client = null!;
    [Inject] private PlayerData playerData = null!;
    private PendingRequest? nameRequest;
    private bool canCloseCharacterPanel;

    public required CharacterCustomizationController CharacterCustomizationController { get; init; }

    public required NameCustomizationController NameCustomizationController { get; init; }

    public required SpinnablePlayer SpinnablePlayer { get; init; }

    public required Animator Steps { get; init; }

    public override void Show()
    {
        base.Show();
        // If the base call has not made the window visible, no signals are sent and no faces are
        // spawned.
        if (!IsShownNow)
            return;
        SignalBus.SafeFire(new MapStateChangedSignal(MapState.Customization));
        SignalBus.SafeFire(new CharacterCreationReady());
        CharacterCustomizationController.OnShow();
        SpinnablePlayer.ToggleRender(true);
        ShowHeadStep(Curve.Constant(1));
    }

    public override void Hide()
    {
        SpinnablePlayer.ToggleRender(false);
        base.Hide();
    }

    public override bool HasRemainingGUIToClose() => !canCloseCharacterPanel;

    /// <summary>
    /// Goes back one layer per call: an open error is dismissed first, then the name step returns
    /// to the heads unless a request is held. False means that there was nothing to go back to, as
    /// in the head step.
    /// </summary>
    public override bool CloseRemainingGUIElement()
    {
        if (NameCustomizationController.ErrorRoot.ActiveSelf)
            NameCustomizationController.CorrectName();
        else if (Steps.GetBool(NameSelect) && nameRequest is null)
            ShowHeadStep();
        else
            return false;
        return true;
    }

    protected override void OnInitialized()
    {
        CharacterCustomizationController.ContinueButton.OnClick(ShowNameStep);
        NameCustomizationController.BackButton.OnClick(() => CloseRemainingGUIElement());
        NameCustomizationController.OnNameSet += OnNameSet;
        // By then the window manager has closed this window, so the callback may open the next one.
        SignalBus.Subscribe<WindowClosed>(closed =>
        {
            if (closed.Window == this)
                Data?.OnClose?.Invoke();
        });
    }

    protected override void LoadData(TutorialCharacterPanelData data)
    {
        // Still true from an earlier completed creation if the window is opened again, so it must
        // be reset.
        canCloseCharacterPanel = false;
        base.LoadData(data);
    }

    protected override void CleanUp()
    {
        // Clearing the field also cancels a Finish that is still waiting for the fade, since
        // Finish returns when it finds null.
        nameRequest?.Dispose();
        nameRequest = null;
        CharacterCustomizationController.CleanUp();
        NameCustomizationController.NameInput.Text = "";
        SpinnablePlayer.ToggleRender(false);
        // The window was closed early; this signal also restores the back key.
        if (!canCloseCharacterPanel)
            SignalBus.SafeFire(new CharacterCreationFinished());
    }

    private void ShowHeadStep(Curve? blend = null)
    {
        NameCustomizationController.HideError();
        Steps.SetBool(NameSelect, false);
        SpinnablePlayer.Toggle(true);
        SpinnablePlayer.FullscreenCamera(blend);
    }

    private void ShowNameStep()
    {
        SpinnablePlayer.ResetRotation();
        SpinnablePlayer.Toggle(false);
        Steps.SetBool(NameSelect, true);
        NameCustomizationController.OnShow();
        SpinnablePlayer.CloseupCamera();
    }

    private void OnNameSet(string name)
    {
        // Pressing continue twice sends one request, because the field stays set while a response
        // is due and, after success, until CleanUp.
        if (nameRequest is null && !canCloseCharacterPanel)
            nameRequest = client.Send<SetNameResponse>(new SetNameRequest(name), SignalBus, OnResponse, blockInput: true);

        void OnResponse(SetNameResponse response)
        {
            if (!response.Result)
            {
                // Makes going back and sending another name possible again.
                nameRequest = null;
                NameCustomizationController.ShowError(Texts.Translate("UI/PANELS/CHARACTER/CREATION/NAME_REFUSED"));
                return;
            }

            // The request is kept, so that nothing else can be done while the screen fades.
            playerData.SetPlayerName(name);
            if (Data?.FadeOut is { } fadeOut)
                fadeOut(Finish);
            else
                Finish();
        }

        void Finish()
        {
            // The window was closed early.
            if (nameRequest is null)
                return;
            // Must precede closing: HasRemainingGUIToClose would otherwise still report true, and
            // CleanUp would fire CharacterCreationFinished a second time.
            canCloseCharacterPanel = true;
            SignalBus.SafeFire(new CharacterCreationFinished());
            // A message may have covered it meanwhile.
            if (IsShownNow)
                Close();
            else
                ForceClose();
        }
    }
}
