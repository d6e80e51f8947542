namespace MorvaneWorld.Geo;

/// <summary>Enumerates the numbered fields of a message of an .osm.pbf file.</summary>
internal ref struct PbfFields(ReadOnlySpan<byte> message)
{
    private PackedReader reader = new(message);

    public int Number { get; private set; }

    /// <summary>The value of a numeric field.</summary>
    public long Value { get; private set; }

    /// <summary>The content of a text, a list or another message.</summary>
    public ReadOnlySpan<byte> Bytes { get; private set; }

    /// <summary>The end of the current field in the message.</summary>
    public readonly int Position => reader.Position;

    public bool MoveNext()
    {
        if (reader.IsAtEnd)
            return false;
        var key = reader.ReadNumber();
        Number = (int)(key >> 3);
        Value = 0;
        Bytes = default;
        switch (key & 7)
        {
            case 0:
                Value = (long)reader.ReadNumber();
                break;
            case 1:
                Bytes = reader.ReadBytes(8);
                break;
            case 2:
                Bytes = reader.ReadBytes(reader.ReadCount());
                break;
            case 5:
                Bytes = reader.ReadBytes(4);
                break;
            default:
                throw new InvalidDataException("A field has an unknown type.");
        }

        return true;
    }
}
