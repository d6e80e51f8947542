using System.Text.Json;

namespace MorvaneWorld.Protocol.StaticData;

/// <summary>
/// Reads JSON tokens from a stream without loading the whole text into memory. Allows comments and trailing commas, for files written by
/// hand.
/// </summary>
internal ref struct JsonTokens
{
    private readonly Stream source;
    private readonly long limit;
    private byte[] buffer = new byte[64 * 1024];
    private int start;
    private int filled;
    private long total;
    private bool ended;

    /// <summary>The reader, positioned at the current token.</summary>
    public Utf8JsonReader Current;

    /// <param name="limit">Maximum number of bytes, because a small compressed file may unpack to any size.</param>
    public JsonTokens(Stream source, long limit)
    {
        this.source = source;
        this.limit = limit;
        Fill();
        ReadOnlySpan<byte> mark = [0xEF, 0xBB, 0xBF];
        if (buffer.AsSpan(0, filled).StartsWith(mark))
            start = mark.Length;
        var options = new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };
        Current = new Utf8JsonReader(buffer.AsSpan(start, filled - start), ended, new JsonReaderState(options));
    }

    /// <summary>Moves to the next token; false at the end. Throws a <see cref="JsonException"/> if the text is incomplete.</summary>
    public bool Next()
    {
        while (!Current.Read())
        {
            if (ended)
                return false;
            ReadOn();
        }

        return true;
    }

    /// <summary>Skips the current value: moves from the start of a list or object to its end.</summary>
    public void Skip()
    {
        if (Current.TokenType is not (JsonTokenType.StartObject or JsonTokenType.StartArray))
            return;
        var depth = Current.CurrentDepth;
        while (Next() && Current.CurrentDepth > depth)
        {
        }
    }

    private void ReadOn()
    {
        var used = start + (int)Current.BytesConsumed;
        var rest = filled - used;
        if (rest == buffer.Length)
            Array.Resize(ref buffer, buffer.Length * 2);
        buffer.AsSpan(used, rest).CopyTo(buffer);
        start = 0;
        filled = rest;
        Fill();
        Current = new Utf8JsonReader(buffer.AsSpan(0, filled), ended, Current.CurrentState);
    }

    private void Fill()
    {
        var read = source.ReadAtLeast(buffer.AsSpan(filled), buffer.Length - filled, throwOnEndOfStream: false);
        ended = filled + read < buffer.Length;
        filled += read;
        total += read;
        if (total > limit)
            throw new JsonException($"The text is longer than {limit} bytes.");
    }
}
