using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace MorvaneWorld.News;

/// <summary>A block of an article's body.</summary>
/// <param name="Value">Rich text, or the address of a picture.</param>
public readonly record struct NewsBlock(bool IsImage, string Value);

/// <summary>The format of the feed and of its articles.</summary>
public static partial class NewsFeed
{
    /// <summary>Each article and each block has its own view, and a server chooses how many there are.</summary>
    private const int MaxArticles = 100, MaxBlocks = 100;

    private const string ImageStart = "{{img=", ImageEnd = "}}";

    private static readonly JsonSerializerOptions Json = new() { PropertyNameCaseInsensitive = true };

    /// <summary>Replaces missing texts by empty ones, and makes the addresses of pictures and links absolute.</summary>
    /// <exception cref="JsonException">The document is no feed.</exception>
    public static NewsContainer Parse(Stream json, Uri feedAddress)
    {
        if (JsonSerializer.Deserialize<NewsContainer>(json, Json) is not { NewsList: not null } feed)
            throw new JsonException("The feed has no list of articles.");
        // The address of a joined world contains its id, which means nothing to a browser. The pages are public.
        var addressInBrowser = feedAddress.UserInfo.Length == 0
            ? feedAddress
            : new UriBuilder(feedAddress) { Scheme = Uri.UriSchemeHttp, UserName = "" }.Uri;
        return feed with { NewsList = [.. feed.NewsList.OfType<NewsData>().Take(MaxArticles).Select(Complete)] };

        NewsData Complete(NewsData article) => new(
            article.Id, article.GroupId ?? "", article.Title ?? "", article.ShortDescription ?? "", article.Date ?? "",
            Absolute(article.ImageUrl, feedAddress),
            Address().Replace(
                article.Content ?? "", address => Absolute(address.Value, address.Groups["link"].Success ? addressInBrowser : feedAddress)));

        static string Absolute(string? address, Uri origin) =>
            !string.IsNullOrWhiteSpace(address) && Uri.TryCreate(origin, address, out var absolute) ? absolute.AbsoluteUri : "";
    }

    /// <summary>Consecutive lines without a picture are joined to one block.</summary>
    public static List<NewsBlock> ParseContent(string content) =>
        [.. Blocks(content).Where(block => block.IsImage || block.Value.Length > 0).Take(MaxBlocks)];

    private static IEnumerable<NewsBlock> Blocks(string content)
    {
        var pieces = new List<string>();
        var text = new StringBuilder();
        foreach (var line in content.SplitToLines())
        {
            if (!line.Contains(ImageStart, StringComparison.Ordinal) || !line.Contains(ImageEnd, StringComparison.Ordinal))
            {
                text.Append(line).Append('\n');
                continue;
            }

            yield return new(IsImage: false, text.ToString().Trim());
            text.Clear();
            line.SplitBetween(ImageStart, ImageEnd, pieces);
            foreach (var (index, piece) in pieces.Index())
            {
                if (!piece.StartsWith(ImageStart, StringComparison.Ordinal) || !piece.EndsWith(ImageEnd, StringComparison.Ordinal))
                    yield return new(IsImage: false, piece.Trim());
                else if (pieces.IndexOf(piece) == index)
                    yield return new(IsImage: true, piece[ImageStart.Length..^ImageEnd.Length]);
            }
        }

        yield return new(IsImage: false, text.ToString().Trim());
    }

    [GeneratedRegex("""(?<=\{\{img=)[^}\r\n]+(?=\}\})|(?<=<link=["']?)(?<link>[^"'>\s]+)""")]
    private static partial Regex Address();
}
