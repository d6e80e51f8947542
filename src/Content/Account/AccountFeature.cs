/*
 * Contributes the login window and the installers around accounts: consent and sign-in for the
 * project, account deletion and post-loading conditions for the game.
 */
using MorvaneWorld.Account;

namespace MorvaneWorld.Content.Account;

/// <summary>Consent, sign-in and account deletion.</summary>
public sealed class AccountFeature : Feature
{
    public override IEnumerable<WindowKind> Windows => [WindowKind.Of<LoginWindow.Content>(SignInTemplates.Window)];

    /// <summary>
    /// A game server in the setup counts as joined, which adds a warning to the account question.
    /// </summary>
    public override IEnumerable<Installer> Project(GameSetup setup) =>
    [
        ConsentTemplates.Installer(setup.Servers.Pages, setup.AcceptsPolicy),
        SignInTemplates.Installer(setup.Servers.Accounts, isJoined: setup.Servers.Game is not null, setup.Device),
    ];

    public override IEnumerable<Installer> Game(GameSetup setup) => [new AccountDeletionInstaller(), new PostLoadingConditionsInstaller()];
}
