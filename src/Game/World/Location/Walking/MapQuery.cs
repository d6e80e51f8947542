namespace MorvaneWorld.World;

/// <summary>Handles errors in map data: they are logged, but do not block movement.</summary>
internal static class MapQuery
{
    /// <summary>Runs on another thread. Never throws.</summary>
    /// <param name="sought">Description of the search, for the log.</param>
    public static Task<T> Find<T>(string sought, Func<T> find, T otherwise) => Task.Run(() =>
    {
        try
        {
            return find();
        }
        catch (HttpRequestException cut)
        {
            Log.Warning($"Looking for {sought} on the map failed: {cut.Message}");
            return otherwise;
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"looking for {sought} on the map");
            return otherwise;
        }
    });
}
