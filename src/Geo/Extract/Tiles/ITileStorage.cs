using Microsoft.Win32.SafeHandles;

namespace MorvaneWorld.Geo;

/// <summary>Where the bytes of a tile file are. Thread-safe.</summary>
internal interface ITileStorage
{
    long Length { get; }

    /// <summary>Fills the whole buffer.</summary>
    void ReadExactly(Span<byte> content, long offset);
}

/// <summary>A tile file on this computer.</summary>
internal sealed class LocalTiles(SafeFileHandle file) : ITileStorage
{
    public long Length => RandomAccess.GetLength(file);

    public void ReadExactly(Span<byte> content, long offset) => file.ReadExactly(content, offset);
}
