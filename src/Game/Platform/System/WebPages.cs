namespace MorvaneWorld.Platform;

/// <summary>Opens addresses that stand in texts and settings, or that a server sent.</summary>
public static class WebPages
{
    /// <summary>
    /// False when no page came up: then its address lies on the clipboard, and whoever asked tells the player so
    /// (NOTIFICATIONS/PAGE_COPIED).
    /// </summary>
    /// <remarks>Anything but a web page or a mail is refused: an address must never start a program or open a file.</remarks>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page)
            || (page.Scheme != Uri.UriSchemeHttp && page.Scheme != Uri.UriSchemeHttps && page.Scheme != Uri.UriSchemeMailto))
        {
            Log.Warning($"\"{address}\" is no address of a page.");
            return false;
        }

        if (Host.Current.OpenPage(page))
            return true;
        // Without a browser the player can at least take the address to another machine.
        Log.Info($"Nothing here can open {page}.");
        Host.Current.Input.Clipboard.Text = address;
        return false;
    }
}
