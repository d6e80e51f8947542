namespace MorvaneWorld.Geo;

/// <summary>
/// Limits the length of XML tags and texts, because the parser holds each of them in memory. Replaces invalid characters, at which the
/// parser would stop.
/// </summary>
internal sealed class LimitedTextReader(Stream xml) : StreamReader(xml)
{
    private const int MaxLength = 1 << 20;

    private int sinceTagStart;

    public override int Read(char[] buffer, int index, int count)
    {
        var read = base.Read(buffer, index, count);
        var start = buffer.AsSpan(index, read).LastIndexOf('<');
        sinceTagStart = start < 0 ? sinceTagStart + read : read - start;
        return sinceTagStart <= MaxLength ? read : throw new InvalidDataException("A value is longer than a million characters.");
    }
}
