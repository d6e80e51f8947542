/*
 * Binds the settings, scene loading, modules and UI of encounters to the container.
 */
namespace MorvaneWorld.Enviro;

public sealed class EnviroInstaller(EnviroSettings settings, BackgroundManagerSettings backgrounds, Template hud, bool isDeveloper)
    : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.BindInstance(backgrounds);
        // Without this binding, BackgroundSelector receives null and hides itself. The default
        // scene is not listed here, because the selector adds its own default option.
        if (isDeveloper)
            container.BindInstance(new BackgroundChoices([.. backgrounds.BiomeBackgrounds.Select(background => background.SceneName)]));
        container.Bind<ISceneHandler, BuildSceneHandler>();
        container.Bind<BackgroundManager>().As<IBackgroundManager>();
        container.Bind<EnviroMechanicModule>().As<ITickable>().AtOnce();
        container.BindModule<EnviroModule>().As<IEnviroModule>().As<IEnviroData>().As<IARState>().As<ITickable>();
        // Its constructor makes the subscriptions, so it has to exist before the first encounter
        // is entered.
        container.Bind<EnviroAmbience>().AtOnce();
        container.Bind<ARToggleStateSource>();
        container.Bind<SurrenderButtonStateSource>();
        container.Bind<EnviroUI>().FromCopyOf(hud).AtOnce();
        container.Bind<CameraPermissionPopup>().AtOnce();
    }
}
