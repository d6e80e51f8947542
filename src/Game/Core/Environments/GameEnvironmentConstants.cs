namespace MorvaneWorld.Core;

/// <summary>What depends on the environment: the mark after the version number, and where the news come from.</summary>
public sealed record GameEnvironmentConstants(
    string ProductionNewsUrl, string TestingNewsUrl, string DevelopmentNewsUrl)
{
    public static char EnvironmentToIndicator(GameEnvironment environment) => environment switch
    {
        GameEnvironment.Development => 'D',
        GameEnvironment.Testing => 'T',
        GameEnvironment.Production => 'P',
        _ => 'U',
    };

    public string EnvironmentToNewsUrl(GameEnvironment environment) => environment switch
    {
        GameEnvironment.Development => DevelopmentNewsUrl,
        GameEnvironment.Testing => TestingNewsUrl,
        _ => ProductionNewsUrl,
    };
}
