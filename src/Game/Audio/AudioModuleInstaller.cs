/*
 * Registers the audio services in the container, with the settings and the GUI sound manager bound
 * as the instances given to the constructor.
 */
namespace MorvaneWorld.Audio;

public sealed class AudioModuleInstaller(AudioModuleSettings settings, GuiSfxManager guiSfxManager) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<AudioSourceDistributor>().AndInterfaces();
        container.BindInstance(settings);
        container.BindInstance(guiSfxManager);
        // Carries both the module and the GUI sound controller, so they share one lifetime.
        var sceneObject = new SceneObject(nameof(AudioModule));
        container.BindModule<AudioModule>()
            .From(scope => scope.AddComponent<AudioModule>(sceneObject))
            .AtOnce();
        container.Bind<GuiSfxController>().From(scope => scope.AddComponent<GuiSfxController>(sceneObject)).AtOnce();
    }
}
