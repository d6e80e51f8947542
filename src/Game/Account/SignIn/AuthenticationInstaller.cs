namespace MorvaneWorld.Account;

/// <param name="accounts">Address of the account service.</param>
public sealed class AuthenticationInstaller(AuthenticationSettings settings, Uri accounts, Template preGameView, Template accountBox)
    : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.Bind<DeviceId>();
        container.Bind<AccountBox>().FromCopyOf(accountBox);
        container.Bind<MailAccountService>().As<IAccountService>().With(accounts);
        container.Bind<Authenticators>();
        container.Bind<PreGameLoginView>().As<IPreGameLoginView>().FromCopyOf(preGameView);
        container.BindModule<AuthenticationModule>().As<IPlayerIdentity>();
    }
}
