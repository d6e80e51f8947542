/*
 * Registers the scene objects of one PlayerParts, and the classes that use them, in a container.
 * An instance bound with an id is matched to the constructor parameter carrying the same id, so
 * both sides must use the same constant.
 */
namespace MorvaneWorld.Character;

/// <summary>Bindings for the appearance and the render camera of an avatar.</summary>
public sealed class PlayerCustomizationInstaller(PlayerParts parts) : Installer
{
    public override void Install(Container container)
    {
        container.BindInstance(parts.Animator, PlayerIds.Animator);
        container.BindInstance(parts.Skeleton, PlayerSkeletonIds.SKELETON);
        container.BindInstance(parts.Cloak, PlayerCustomizationIds.CLOAK);
        container.BindInstance(parts.LqRoots, PlayerCustomizationIds.LQ_ROOTS);
        container.BindInstance(parts.HqRoots, PlayerCustomizationIds.HQ_ROOTS);
        container.BindInstance(parts.Customization);
        container.BindInstance(parts.RenderCamera);
        container.Bind<PlayerSkeletonController>();
        container.Bind<LqPlayerAssetsDistributor>();
        container.Bind<HqPlayerAssetsDistributor>();
        // The controller works through signals it subscribes to in its constructor, so created
        // later it would miss earlier ones.
        container.Bind<PlayerCustomizationController>().AtOnce();
    }
}
