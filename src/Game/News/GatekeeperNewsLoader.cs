namespace MorvaneWorld.News;

public interface INewsLoader
{
    /// <summary>Returns null if the feed cannot be loaded. Never throws.</summary>
    Task<NewsContainer?> Fetch();
}

/// <summary>Fetches the feed of the current environment and language.</summary>
public sealed class GatekeeperNewsLoader(IHttpService http, IEnvironmentProvider environment, Texts texts, NewsSettings settings) : INewsLoader
{
    private const int MaxSize = 1024 * 1024;

    public async Task<NewsContainer?> Fetch()
    {
        var address = settings.Addresses.EnvironmentToNewsUrl(environment.CurrentEnvironment) + texts.Current.Code;
        try
        {
            await using var stream = (await http.GetResponseStream(address, "news", MaxSize).WaitAsync(settings.Timeout)).Stream;
            return NewsFeed.Parse(stream, new Uri(address));
        }
        catch (Exception exception)
        {
            Log.Info($"Loading the news from \"{address}\" failed: {exception.Message}");
            return null;
        }
    }
}
