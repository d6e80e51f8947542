using System.Text.Json;

namespace MorvaneWorld.Protocol.StaticData;

/// <summary>
/// The tokens of a JSON text that is still arriving: reads on from the stream whenever the part at hand is used up,
/// so the whole text never lies in memory. Comments and trailing commas are fine, for the sake of files written by hand.
/// </summary>
internal ref struct JsonTokens
{
    private readonly Stream _source;
    private readonly long _limit;
    private byte[] _buffer = new byte[64 * 1024];
    private int _start;
    private int _filled;
    private long _total;
    private bool _ended;

    /// <summary>Stands on the current token.</summary>
    public Utf8JsonReader Current;

    /// <param name="limit">More bytes than this are refused: a small packed file may unpack without end.</param>
    public JsonTokens(Stream source, long limit)
    {
        _source = source;
        _limit = limit;
        Fill();
        ReadOnlySpan<byte> mark = [0xEF, 0xBB, 0xBF];
        if (_buffer.AsSpan(0, _filled).StartsWith(mark)) _start = mark.Length;
        var options = new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };
        Current = new Utf8JsonReader(_buffer.AsSpan(_start, _filled - _start), _ended, new JsonReaderState(options));
    }

    /// <summary>Goes to the next token; false at the end. Throws a <see cref="JsonException"/> where the text breaks off.</summary>
    public bool Next()
    {
        while (!Current.Read())
        {
            if (_ended) return false;
            ReadOn();
        }
        return true;
    }

    /// <summary>From the start of a list or an object, or from any plain value, to its end.</summary>
    public void Skip()
    {
        if (Current.TokenType is not (JsonTokenType.StartObject or JsonTokenType.StartArray)) return;
        var depth = Current.CurrentDepth;
        while (Next() && Current.CurrentDepth > depth)
        {
        }
    }

    private void ReadOn()
    {
        var used = _start + (int)Current.BytesConsumed;
        var rest = _filled - used;
        if (rest == _buffer.Length) Array.Resize(ref _buffer, _buffer.Length * 2);
        _buffer.AsSpan(used, rest).CopyTo(_buffer);
        _start = 0;
        _filled = rest;
        Fill();
        Current = new Utf8JsonReader(_buffer.AsSpan(0, _filled), _ended, Current.CurrentState);
    }

    private void Fill()
    {
        var read = _source.ReadAtLeast(_buffer.AsSpan(_filled), _buffer.Length - _filled, throwOnEndOfStream: false);
        _ended = _filled + read < _buffer.Length;
        _filled += read;
        _total += read;
        if (_total > _limit) throw new JsonException($"The text is longer than {_limit} bytes.");
    }
}
