using System.Text.RegularExpressions;

namespace MorvaneWorld.Platform;

/// <summary>Opens addresses from texts, settings or the server.</summary>
public static partial class WebPages
{
    /// <summary>
    /// Opens a page in the browser. If there is none, the address is copied to the clipboard. If false is returned, the caller informs the
    /// player (<see cref="Ui.PageOpening.NotOpened"/>).
    /// </summary>
    public static bool Open(string address)
    {
        if (PageOf(address) is not { } page)
        {
            Log.Warning($"\"{address}\" is not the address of a web page.");
            return false;
        }

        if (Host.Current.OpenPage(page))
            return true;
        Log.Info($"No program was found to open {page}.");
        Host.Current.Input.Clipboard.Text = page.OriginalString;
        return false;
    }

    /// <summary>
    /// Returns null for anything but web pages and e-mail addresses, because other schemes could start programs or open files. Of an e-mail
    /// link only a plain address is used: the rest could attach the player's files, and so could "&amp;", quotes or encoded characters in it.
    /// </summary>
    public static Uri? PageOf(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page))
            return null;
        if (page.Scheme == Uri.UriSchemeMailto)
            return MailAddress().Match(address) is { Success: true } mail ? new Uri(mail.Value) : null;
        return page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps ? page : null;
    }

    [GeneratedRegex(@"^mailto:\w[\w.+-]*@\w[\w.-]*(?=\?|\z)", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex MailAddress();
}
