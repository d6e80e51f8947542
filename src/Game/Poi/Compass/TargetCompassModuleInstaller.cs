/*
 * Binds the module and the arrow pool, whose plan gets the maximum number limited to 1 to 5, so 8
 * becomes 5.
 */
namespace MorvaneWorld.Poi;

public sealed class TargetCompassModuleInstaller(TargetCompassModuleSettings settings) : Installer
{
    public override void Install(Container container)
    {
        container.BindModule<TargetCompassModule>().With(settings);
        container.Bind<ObjectPool<TargetCompass, CreateTargetCompassSignal>>().With(new PoolPlan(
            settings.TargetCompassPrefab, Math.Clamp(settings.MaxCompasses, 1, 5), Root: new SceneObject("Target Compasses Pool").Transform));
    }
}
