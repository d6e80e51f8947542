namespace MorvaneWorld.Geo;

/// <summary>Finds the fields of a short message of an .osm.pbf file by their numbers. An absent field is 0 or empty.</summary>
internal readonly ref struct PbfMessage(ReadOnlySpan<byte> message)
{
    private readonly ReadOnlySpan<byte> message = message;

    public long Value(int number) => Find(number).Value;

    /// <summary>A number that can be negative, which the format stores in another way than the others.</summary>
    public long SignedValue(int number)
    {
        var value = Value(number);
        return (long)((ulong)value >> 1) ^ -(value & 1);
    }

    public PackedReader List(int number) => new(Find(number).Bytes);

    private PbfFields Find(int number)
    {
        var found = default(PbfFields);
        var fields = new PbfFields(message);
        while (fields.MoveNext())
        {
            if (fields.Number == number)
                found = fields;
        }

        return found;
    }
}
