/*
 * Binds the track list and the ambient module, whose constructor takes that list.
 */
namespace MorvaneWorld.Audio;

public sealed class AmbientModuleInstaller(Tracklist tracklist) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(tracklist);
        container.BindModule<AmbientModule>().AndInterfaces();
    }
}
