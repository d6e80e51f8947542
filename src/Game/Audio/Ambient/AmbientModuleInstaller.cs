using MorvaneWorld.Core;
using MorvaneWorld.Engine;

namespace MorvaneWorld.Audio;

public sealed class AmbientModuleInstaller(Tracklist tracklist) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(tracklist);
        container.Bind<AmbientModule>().AndInterfaces().As<IModule>(IModule.InitializeOnStart);
    }
}
