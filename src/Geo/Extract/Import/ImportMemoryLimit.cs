namespace MorvaneWorld.Geo;

/// <summary>
/// Limits the memory of this process while a map file is read, because a few kilobytes can unpack to any number of elements. Beyond the limit, the
/// runtime throws an <see cref="OutOfMemoryException"/>.
/// </summary>
internal sealed class ImportMemoryLimit : IDisposable
{
    // Several times what the largest extracts need.
    private const long Base = 1L << 30;
    private const int PerByte = 8;

    public ImportMemoryLimit(long fileLength)
    {
        var memory = GC.GetGCMemoryInfo();
        var limit = memory.TotalCommittedBytes + Base + PerByte * fileLength;
        if (limit < memory.TotalAvailableMemoryBytes)
            Set(limit);
    }

    public void Dispose() => Set(0);

    private static void Set(long bytes)
    {
        AppContext.SetData("GCHeapHardLimit", (ulong)bytes);
        GC.RefreshMemoryLimit();
    }
}
