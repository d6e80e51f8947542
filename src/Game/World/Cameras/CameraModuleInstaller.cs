/*
 * Registers the map's camera module, screen fade, colour grading and user inputs in the container.
 * Install runs from top to bottom: the settings come first, then the modules and the factory for
 * virtual cameras, and then the map's camera is copied from its template and bound under a tag.
 * The colour grading follows it because its constructor asks for that camera.
 */
namespace MorvaneWorld.World;

/// <summary>Bindings of the camera module and its inputs.</summary>
public sealed class CameraModuleInstaller(CameraModuleSettings settings) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(settings);
        container.BindModule<CameraModule>().As<ICameraSource>().As<ICurrentCamera>().As<ITickable>();
        container.Bind<FadeController>().FromCopyOf(settings.FadingCanvas).As<IFadeController>().AtOnce();
        container.Bind<MapFreezer>().As<ITickable>().AtOnce();
        container.Bind<JumpFade>().AndInterfaces();
        container.BindInstance<Func<Template, bool, CameraController>>((template, canBeZoomed) =>
        {
            var controller = template.Copy(container: container).Require<CameraController>();
            controller.CanBeZoomed = canBeZoomed;
            return controller;
        });
        container.Bind<ICameraCreator, CameraCreator>();

        // Everything on the map depends on this camera, so it is created before all modules.
        var world = settings.MainCamera.Copy(container: container).Require<Camera>();
        container.BindInstance(world, CameraTags.World);
        container.Bind<ColorGradingController>().AtOnce();

        container.Bind<ICameraZoomInput, PinchZoomInput>();
        container.Bind<ICameraZoomInput, DoubleTapZoomInput>();
        container.Bind<ICameraZoomInput, MouseWheelZoomInput>();
        container.Bind<ICameraZoomInput, DoubleClickZoomInput>();
        // These three share one interface and are told apart only by this text, so a consumer must
        // ask for exactly the same one.
        container.Bind<TouchRotationInput>().As<ICameraRotationInput>("UserRotationInput");
        container.Bind<GyroscopeRotationInput>().As<ICameraRotationInput>("CompassRotationInput");
        container.Bind<NorthRotationInput>().As<ICameraRotationInput>("NorthRotationInput");
    }
}
