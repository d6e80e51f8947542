using MorvaneWorld.Core;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Enviro;

public sealed class ScreenSpaceFXInstaller : Installer
{
    public override void Install(Container container) =>
        container.Bind<ScreenSpaceFXController>().As<IModule>(IModule.InitializeOnStart).As<ITickable>();
}
