/*
 * Lets a guest in the running game start an account sign-in or close the window and stay a guest.
 * The account button only hands the attempt to the authentication module. The result comes back
 * through the signal bus, and a failed one leaves the window open so that the player can choose
 * again.
 */
using MorvaneWorld.World;

namespace MorvaneWorld.Account;

/// <summary>The sign-in choice for guests in the running game. They may remain guests.</summary>
public sealed class LoginWindow : AnimatedWindow<LoginWindow.Content>
{
    [Inject] private AuthenticationModule authentication = null!;
    [Inject] private PrivacyPolicySettings policy = null!;

    public required Button Account { get; init; }

    public required Button Guest { get; init; }

    public required LinkedText Policy { get; init; }

    protected override void OnInitialized()
    {
        Account.OnClick(() => authentication.TryToLogin(LoginMethod.Account));
        Guest.OnClick(() => Close());
        Policy.SetText(
            Texts.Translate("UI/POPUP/AUTHENTICATION/POLICY_MESSAGE"), [policy.TermOfServiceUrl, policy.PrivacyPolicyUrl]);
        SignalBus.Subscribe<LoginResultSignal>(OnLoginResult);
    }

    private void OnLoginResult(LoginResultSignal result)
    {
        // IsSilent is not looked at, so a successful silent sign-in closes the window too.
        if (result.IsSuccess)
            Close();
    }

    public sealed record Content : IWindowContent
    {
        public int Priority => WindowsPriorities.LOGIN;
    }
}
