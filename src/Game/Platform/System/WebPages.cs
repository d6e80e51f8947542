namespace MorvaneWorld.Platform;

/// <summary>Opens addresses from texts, settings or the server.</summary>
public static class WebPages
{
    /// <summary>
    /// Opens a page in the browser. If there is none, the address is copied to the clipboard and false is returned; the caller then informs
    /// the player (NOTIFICATIONS/PAGE_COPIED).
    /// </summary>
    /// <remarks>Only web pages and e-mail addresses are allowed, because other schemes could start programs or open files.</remarks>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page)
            || (page.Scheme != Uri.UriSchemeHttp && page.Scheme != Uri.UriSchemeHttps && page.Scheme != Uri.UriSchemeMailto))
        {
            Log.Warning($"\"{address}\" is not the address of a web page.");
            return false;
        }

        if (Host.Current.OpenPage(page))
            return true;
        Log.Info($"No program was found to open {page}.");
        Host.Current.Input.Clipboard.Text = address;
        return false;
    }
}
