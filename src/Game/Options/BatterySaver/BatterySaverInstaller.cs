/*
 * Binds the motion sensor that the battery saver reads, the saver with its settings, and its
 * cover, copied from a template.
 */
namespace MorvaneWorld.Options;

public sealed class BatterySaverInstaller(BatterySaverSettings settings, Template cover) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<IMotionSensor, KeyboardMotionSensor>();
        container.BindModule<BatterySaver>().AndInterfaces().With(settings);
        container.Bind<BatterySaverCover>().FromCopyOf(cover).AtOnce();
    }
}
