/*
 * Turns the game's setup into installers for platform services. Project passes server addresses,
 * the policy flag and the metered flag on to Installers and adds HTTP and pictures, while Game
 * contributes deep links alone. Without a game server, the system installer is told that the pages
 * are not the game's own... or rather that they are, since the flag is set when that address is
 * null.
 */
namespace MorvaneWorld.Content.Platform;

/// <summary>Services for files, network and time.</summary>
public sealed class PlatformFeature : Feature
{
    public override IEnumerable<Installer> Project(GameSetup setup) =>
        [new HttpInstaller(), new PicturesInstaller(setup.Servers.News), .. Installers(setup.Servers, setup.AcceptsPolicy, setup.IsMetered)];

    public override IEnumerable<Installer> Game(GameSetup setup) => [new DeepLinkingInstaller()];

    /// <param name="isAccepted">Whether to skip questions, for screenshots.</param>
    private static IEnumerable<Installer> Installers(ServerAddresses servers, bool isAccepted, bool isMetered) =>
    [
        new SystemInstaller(servers.Pages, areOwnPages: servers.Game is null),
        // The network counts as available if the game's own services respond.
        new ConnectionInstaller([Place(servers.Pages), Place(servers.Gatekeeper)], isMetered),
        new DOXAInstaller(new DOXASettings(IconBook.Get("download"), IconBook.Get("warning"), isAccepted), servers.Packs),
        new PermissionsInstaller(new LocationPermissionIcons(IconBook.Get("location"), IconBook.Get("warning"))),
        new SyncedTimeInstaller(new SyncedTimeSettings
        {
            TimeServers = [servers.Time],
            WebPage = new Uri(servers.Pages, "style.css"),
            CheckInterval = TimeSpan.FromSeconds(20),
            NetworkIcon = IconBook.Get("warning"),
        }),
    ];

    /// <summary>
    /// Reduces an address to host and port. Uri fills in the scheme's default port, so an https
    /// address without one gives 443.
    /// </summary>
    private static ConnectionTestTarget Place(Uri address) => new(address.DnsSafeHost, address.Port);
}
