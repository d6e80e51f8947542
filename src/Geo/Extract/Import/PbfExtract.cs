namespace MorvaneWorld.Geo;

/// <summary>Reads an .osm.pbf file, decoding several of its blocks at the same time.</summary>
internal static class PbfExtract
{
    /// <summary>The elements of each block in the order of the file. They are only valid until the next ones are requested.</summary>
    public static IEnumerable<ElementBlock> Read(Stream file, TagTable tags)
    {
        var unused = new Stack<PbfBlock>();
        var decoding = new Queue<Task<PbfBlock>>();
        try
        {
            for (var isAtEnd = false; !isAtEnd || decoding.Count > 0;)
            {
                if (!isAtEnd)
                {
                    var block = unused.TryPop(out var used) ? used : new PbfBlock(tags);
                    // An error is thrown when all blocks before it have been returned.
                    var next = TryLoad(block, file);
                    isAtEnd = next is not { IsFaulted: false };
                    if (next is not null)
                        decoding.Enqueue(next);
                    if (!isAtEnd && decoding.Count <= Environment.ProcessorCount * 2)
                        continue;
                }

                if (decoding.TryDequeue(out var first))
                {
                    var decoded = first.GetAwaiter().GetResult();
                    yield return decoded.Elements;
                    unused.Push(decoded);
                }
            }
        }
        finally
        {
            // The blocks behind a damaged one. Errors of tasks that nothing waits for are logged as faults of the game.
            Task rest = Task.WhenAll(decoding);
            rest.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing).GetAwaiter().GetResult();
        }
    }

    /// <summary>Null at the end of the file.</summary>
    private static Task<PbfBlock>? TryLoad(PbfBlock block, Stream file)
    {
        try
        {
            return block.Load(file) ? Task.Run(block.Decode) : null;
        }
        catch (Exception damage)
        {
            return Task.FromException<PbfBlock>(damage);
        }
    }
}
