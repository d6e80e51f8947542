/*
 * Wires up signing in. AuthenticationModule gets its authenticators from Authenticators, which
 * hands the account service bound here to AccountAuthenticator. The device id stands in as player
 * id for guests, so a caller can pass its own to choose which guest plays.
 */
namespace MorvaneWorld.Account;

/// <param name="accounts">Address of the account service.</param>
/// <param name="device">Null for the one in the data folder.</param>
public sealed class AuthenticationInstaller(
    AuthenticationSettings settings, Uri accounts, DeviceId? device, Template preGameView, Template accountBox) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        if (device is null)
            container.Bind<DeviceId>();
        else
            container.BindInstance(device);
        container.Bind<AccountBox>().FromCopyOf(accountBox);
        container.Bind<MailAccountService>().As<IAccountService>().With(accounts);
        container.Bind<Authenticators>();
        container.Bind<PreGameLoginView>().As<IPreGameLoginView>().FromCopyOf(preGameView);
        container.BindModule<AuthenticationModule>().As<IPlayerIdentity>();
    }
}
