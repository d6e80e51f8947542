using MorvaneWorld.Engine;

namespace MorvaneWorld.Platform;

/// <summary>Opens addresses that stand in texts and settings, or that a server sent.</summary>
public static class WebPages
{
    /// <summary>Anything but a web page or a mail is refused: an address must never start a program or open a file.</summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page)
            || (page.Scheme != Uri.UriSchemeHttp && page.Scheme != Uri.UriSchemeHttps && page.Scheme != Uri.UriSchemeMailto))
        {
            Log.Warning($"\"{address}\" is no address of a page.");
            return false;
        }

        Host.Current.OpenPage(page);
        return true;
    }
}
