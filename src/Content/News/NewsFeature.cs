using MorvaneWorld.News;

namespace MorvaneWorld.Content.News;

/// <summary>News articles from the operators of the server.</summary>
public sealed class NewsFeature : Feature
{
    public override IEnumerable<WindowKind> Windows =>
        [WindowKind.Of<NewsWindowData>(NewsTemplates.Article), WindowKind.Of<NewsHubWindowData>(NewsTemplates.Hub)];

    public override IEnumerable<Installer> Game(GameSetup setup)
    {
        // The player's server is used for all environments.
        var feed = setup.Servers.News.AbsoluteUri;
        return [new NewsModuleInstaller(new(new(feed, feed, feed), setup.Servers.Pages.AbsoluteUri, setup.OpensNews))];
    }
}
