namespace MorvaneWorld.Core;

/// <summary>Constants per environment: the suffix of the version number and the address of the news.</summary>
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
