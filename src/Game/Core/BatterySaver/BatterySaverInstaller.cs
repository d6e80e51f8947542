/*
 * Binds the keyboard motion sensor, the battery saver as a start-up module with its settings, and
 * the cover, which is copied from its template at once.
 */
using MorvaneWorld.Engine;
using MorvaneWorld.Platform;

namespace MorvaneWorld.Core;

public sealed class BatterySaverInstaller(BatterySaverSettings settings, Template cover) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<IMotionSensor, KeyboardMotionSensor>();
        container.Bind<BatterySaver>().AndInterfaces().As<IModule>(IModule.InitializeOnStart).With(settings);
        container.Bind<BatterySaverCover>().FromCopyOf(cover).AtOnce();
    }
}
