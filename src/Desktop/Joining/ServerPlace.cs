using System.Globalization;
using MorvaneWorld.Content;

namespace MorvaneWorld.Desktop;

/// <summary>
/// The address of another player's server, as typed. Its web services use the next port after the game, and its clock the one after that.
/// </summary>
internal sealed record ServerPlace(string Host, int Port)
{
    public Uri World => new(Web, "world");

    public ServerAddresses Services => new(
        new Uri(Web, "gatekeeper"), new Uri(Web, "accounts"), new Uri(Web, "store"), new Uri(Web, "news/"), new Uri(Web, "pages/"),
        $"{Host}:{Port + 2}")
    {
        Game = (Host, Port),
        World = World,
    };

    private Uri Web => new UriBuilder(Uri.UriSchemeHttp, Host, Port + 1).Uri;

    /// <summary>Throws a <see cref="FormatException"/> with a message for the user.</summary>
    public static ServerPlace Parse(string text) =>
        text.LastIndexOf(':') is > 0 and var colon && Uri.CheckHostName(text[..colon]) is not UriHostNameType.Unknown and var kind
        && ushort.TryParse(text.AsSpan(colon + 1), NumberStyles.None, CultureInfo.InvariantCulture, out var port) && port is > 0 and < 65534
            ? new(kind == UriHostNameType.IPv6 ? $"[{text[..colon].Trim('[', ']')}]" : text[..colon], port)
            : throw new FormatException($"\"{text}\" is not a server address, such as 192.168.0.7:4253.");

    public override string ToString() => $"{Host}:{Port}";
}
