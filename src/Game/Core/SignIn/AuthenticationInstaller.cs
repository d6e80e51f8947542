/*
 * Binds the sign-in services; AuthenticationModule is available both as IPlayerIdentity and as an
 * IModule, the latter bound with IModule.InitializeOnStart.
 */
using MorvaneWorld.Backend;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Core;

public sealed class AuthenticationInstaller(AuthenticationSettings settings) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.Bind<DeviceId>();
        container.Bind<Authenticators>();
        container.Bind<AuthenticationModule>().As<IPlayerIdentity>().As<IModule>(IModule.InitializeOnStart);
    }
}
