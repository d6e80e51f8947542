/*
 * Binds the full-screen effect controller as a module that is also ticked.
 */
namespace MorvaneWorld.Enviro;

public sealed class ScreenSpaceFXInstaller : Installer
{
    public override void Install(Container container) =>
        container.BindModule<ScreenSpaceFXController>().As<ITickable>();
}
