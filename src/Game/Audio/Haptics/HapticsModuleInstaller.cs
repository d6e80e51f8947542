/*
 * Binds the haptics module, and a device whose Play does nothing.
 */
namespace MorvaneWorld.Audio;

public sealed class HapticsModuleInstaller : Installer
{
    public override void Install(Container container)
    {
        container.Bind<IHapticDevice, NoHapticDevice>();
        container.BindModule<HapticsModule>().AndInterfaces();
    }
}
