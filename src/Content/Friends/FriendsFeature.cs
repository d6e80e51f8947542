/*
 * Adds the social panel and installs the friends module, which polls at least every 30 seconds.
 * The installer is static so that gallery pages can use it alone.
 */
using MorvaneWorld.Friends;

namespace MorvaneWorld.Content.Friends;

/// <summary>The friend list, invitations and packs.</summary>
public sealed class FriendsFeature : Feature
{
    public static Installer Installer => new FriendsModuleInstaller(
        new FriendsSettings(FriendsNotificationRequestFrequency: 900, MaxPollInterval: TimeSpan.FromSeconds(30)));

    public override IEnumerable<PanelKind> Panels => [new(GUIPanelIdentifier.Social, SocialPanelTemplate.Build)];

    public override IEnumerable<Installer> Game(GameSetup setup) => [Installer];
}
