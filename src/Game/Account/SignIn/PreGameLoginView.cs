/*
 * Shows the choice between account and guest while the game is still loading. It signs nobody in:
 * the buttons raise Chosen, and whoever subscribes must act on it. Construct wires the buttons and
 * the result signal, and a successful result hides the view, while a failed one leaves the choice
 * standing.
 */
using MorvaneWorld.World;

namespace MorvaneWorld.Account;

/// <summary>The choice between an account and a guest, over the loading screen.</summary>
public sealed class PreGameLoginView : Component, IPreGameLoginView
{
    public event Action<LoginMethod>? Chosen;

    public required UiCanvas Canvas { get; init; }

    public required Button Account { get; init; }

    public required Button Guest { get; init; }

    public required LinkedText Policy { get; init; }

    /// <summary>
    /// The canvas itself holds the state, so there is no separate flag to keep in step with it.
    /// </summary>
    public bool IsShowing => Canvas.Object.ActiveSelf;

    public void Show() => Canvas.Object.ActiveSelf = true;

    public void Close() => Canvas.Object.ActiveSelf = false;

    private void Construct(PrivacyPolicySettings policy, SignalBus signalBus)
    {
        Account.OnClick(() => Chosen?.Invoke(LoginMethod.Account));
        Guest.OnClick(() => Chosen?.Invoke(LoginMethod.Device));
        Policy.SetText(
            Texts.Translate("UI/POPUP/AUTHENTICATION/POLICY_MESSAGE"), [policy.TermOfServiceUrl, policy.PrivacyPolicyUrl]);
        signalBus.Subscribe<LoginResultSignal>(OnLoginResult);
        // Starts hidden, until Show is called.
        Close();
    }

    private void OnLoginResult(LoginResultSignal result)
    {
        if (result.IsSuccess)
            Close();
    }
}
