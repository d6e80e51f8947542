using MorvaneWorld.Friends;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Friends;

/// <summary>The friend list, invitations and packs.</summary>
public sealed class FriendsFeature : Feature
{
    /// <summary>Every 15 seconds at full frame rate, and still within a minute at a quarter of it.</summary>
    public static Installer Installer => new FriendsModuleInstaller(new FriendsSettings(FriendsNotificationRequestFrequency: 900));

    public override IEnumerable<PanelKind> Panels => [new(GUIPanelIdentifier.Social, SocialPanelTemplate.Build)];

    public override IEnumerable<Installer> Game(GameSetup setup) => [Installer];
}
