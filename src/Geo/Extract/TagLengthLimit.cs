/*
 * Passes XML through unchanged while counting the bytes since the last '<'. Beyond the limit it
 * throws, which ends the reading in OsmFile.Read; elements taken before that are kept.
 */
namespace MorvaneWorld.Geo;

/// <summary>Limits the length of XML tags and texts, because the parser holds each of them in memory.</summary>
internal sealed class TagLengthLimit(Stream xml) : Stream
{
    private const int MaxBytes = 1 << 20;

    /// <summary>
    /// Carried from one Read to the next, because a value can span many buffers.
    /// </summary>
    private int sinceTagStart;

    public override bool CanRead => true;
    public override bool CanSeek => false;
    public override bool CanWrite => false;
    public override long Length => throw new NotSupportedException();
    public override long Position { get => throw new NotSupportedException(); set => throw new NotSupportedException(); }

    public override int Read(byte[] buffer, int offset, int count)
    {
        var read = xml.Read(buffer, offset, count);
        var start = buffer.AsSpan(offset, read).LastIndexOf((byte)'<');
        // If 4096 bytes arrive with the last '<' at index 4000, the count becomes 96; without any
        // '<' it grows by 4096.
        sinceTagStart = start < 0 ? sinceTagStart + read : read - start;
        return sinceTagStart <= MaxBytes ? read : throw new InvalidDataException("A value is longer than a megabyte.");
    }

    public override void Flush()
    {
    }

    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

    public override void SetLength(long value) => throw new NotSupportedException();

    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();
}
