namespace MorvaneWorld.World;

/// <summary>A map that cannot be read must not keep anybody from walking, but neither should it go unnoticed.</summary>
internal static class MapReading
{
    /// <summary>On another thread; never fails.</summary>
    /// <param name="sought">What is looked for, for the log.</param>
    public static Task<T> Find<T>(string sought, Func<T> find, T otherwise) => Task.Run(() =>
    {
        try
        {
            return find();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"looking for {sought} on the map");
            return otherwise;
        }
    });
}
