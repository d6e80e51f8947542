namespace MorvaneWorld.Geo;

/// <summary>A tile file on another computer. Its pieces are fetched when they are needed, and the last ones stay in memory.</summary>
/// <param name="fetch">Whatever it throws, the next use tries again.</param>
internal sealed class RemoteTiles(long length, Func<int, byte[]> fetch) : ITileStorage
{
    private const int MaxPieces = 100;

    private readonly RecentlyUsed<int, byte[]> pieces = new(fetch, MaxPieces);

    public long Length => length;

    public void ReadExactly(Span<byte> content, long offset)
    {
        if (offset < 0 || offset > length - content.Length)
            throw new InvalidDataException("The tile file is damaged.");
        while (content.Length > 0)
        {
            var start = (int)(offset % TileFile.PieceLength);
            var part = pieces.Get((int)(offset / TileFile.PieceLength)).AsSpan(start, Math.Min(content.Length, TileFile.PieceLength - start));
            part.CopyTo(content);
            content = content[part.Length..];
            offset += part.Length;
        }
    }
}
