using MorvaneWorld.Core;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Audio;

public sealed class HapticsModuleInstaller : Installer
{
    public override void Install(Container container)
    {
        container.Bind<IHapticDevice, NoHapticDevice>();
        container.Bind<HapticsModule>().AndInterfaces().As<IModule>(IModule.InitializeOnStart);
    }
}
