/*
 * Adds the notifications to the game through one installer, which takes nothing from the setup.
 */
using MorvaneWorld.Notifications;

namespace MorvaneWorld.Content.Notifications;

/// <summary>Badges, banners and scheduled notifications.</summary>
public sealed class NotificationsFeature : Feature
{
    public override IEnumerable<Installer> Game(GameSetup setup) => [new NotificationsInstaller()];
}
