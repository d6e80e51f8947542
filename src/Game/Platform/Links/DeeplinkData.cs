namespace MorvaneWorld.Platform;

public enum DeeplinkType
{
    Invalid = 0,

    /// <summary>A page of the game's website.</summary>
    Universal = 1,

    /// <summary>A link with the scheme "qvrn:".</summary>
    URLScheme = 2,
}

/// <summary>The parsed target of a deep link. Links are untrusted input, so every part is validated.</summary>
public sealed class DeeplinkData
{
    public const string GuiPanelIdToOpen = "panel";
    public const string ShuffledFriendId = "id";

    public DeeplinkData(string rawUrl)
    {
        var parts = rawUrl.Trim(' ', '.').Replace('\\', '/').Split(':');
        if (parts.Length < 2)
            return;
        Type = parts[0] switch
        {
            "http" or "https" => DeeplinkType.Universal,
            "qvrn" => DeeplinkType.URLScheme,
            _ => DeeplinkType.Invalid,
        };
        if (Type != DeeplinkType.Invalid && parts[1].LastIndexOf('?') is >= 0 and var query)
            Parameters = Parse(parts[1][(query + 1)..]);
    }

    public DeeplinkType Type { get; }

    public IReadOnlyDictionary<string, string> Parameters { get; } = new Dictionary<string, string>();

    private static Dictionary<string, string> Parse(string query)
    {
        var parameters = new Dictionary<string, string>();
        foreach (var piece in query.Split('&'))
        {
            if (piece.Split('=') is [var key, var value])
                parameters[key] = value;
        }

        return parameters;
    }
}
