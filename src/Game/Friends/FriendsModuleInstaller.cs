/*
 * Binds FriendNews with the given settings, and FriendsModule as the implementation of
 * IFriendsModule.
 */
namespace MorvaneWorld.Friends;

public sealed class FriendsModuleInstaller(FriendsSettings settings) : Installer
{
    public override void Install(Container container)
    {
        container.Bind<FriendNews>().With(settings);
        container.BindModule<FriendsModule>().As<IFriendsModule>();
    }
}
