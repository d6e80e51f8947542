using System.Text.Json;

namespace MorvaneWorld.Protocol.StaticData;

/// <summary>Returns a reference to a field of a row, for reading and writing.</summary>
internal delegate ref TValue Field<in TRow, TValue>(TRow row);

/// <summary>The JSON keys of a row type in order, each with its field.</summary>
internal sealed class Shape<TRow>
    where TRow : class, new()
{
    private readonly List<Column<TRow>> columns = [];

    public IReadOnlyList<Column<TRow>> Columns => columns;

    /// <summary>The field with the row's id, if it has one.</summary>
    public Field<TRow, int>? Id { get; private set; }

    public Shape<TRow> Int(string key, Field<TRow, int> field)
    {
        if (key == "id")
            Id = field;
        return Add(new Column<TRow>(key) { Int = field });
    }

    public Shape<TRow> Long(string key, Field<TRow, long> field) => Add(new Column<TRow>(key) { Long = field });
    public Shape<TRow> OptionalInt(string key, Field<TRow, int?> field) => Add(new Column<TRow>(key) { OptionalInt = field });
    public Shape<TRow> Text(string key, Field<TRow, string> field) => Add(new Column<TRow>(key) { Text = field });

    /// <summary>The same keys for a derived row type, to which further keys can be added.</summary>
    public Shape<TExtended> For<TExtended>()
        where TExtended : class, TRow, new()
    {
        var extended = new Shape<TExtended> { Id = Id };
        foreach (var column in columns)
            extended.Add(new Column<TExtended>(column.Key)
            {
                Int = column.Int,
                Long = column.Long,
                OptionalInt = column.OptionalInt,
                Text = column.Text,
            });
        return extended;
    }

    private Shape<TRow> Add(Column<TRow> column)
    {
        columns.Add(column);
        return this;
    }
}

/// <summary>A key of a row. Exactly one of its fields is set.</summary>
internal sealed class Column<TRow>(string key)
{
    private readonly JsonEncodedText encoded = JsonEncodedText.Encode(key);

    public string Key => key;
    public ReadOnlySpan<byte> Utf8Key => encoded.EncodedUtf8Bytes;

    public Field<TRow, int>? Int { get; init; }
    public Field<TRow, long>? Long { get; init; }
    public Field<TRow, int?>? OptionalInt { get; init; }
    public Field<TRow, string>? Text { get; init; }

    /// <summary>Reads the current value; false if it has the wrong type. Null counts as missing.</summary>
    public bool Read(ref Utf8JsonReader value, TRow row)
    {
        switch (value.TokenType)
        {
            case JsonTokenType.Number when Int is not null:
                return value.TryGetInt32(out Int(row));
            case JsonTokenType.Number when OptionalInt is not null:
                var sound = value.TryGetInt32(out var number);
                OptionalInt(row) = number;
                return sound;
            case JsonTokenType.Number when Long is not null:
                return value.TryGetInt64(out Long(row));
            case JsonTokenType.String when Text is not null:
                Text(row) = value.GetString()!;
                return true;
            default:
                return value.TokenType == JsonTokenType.Null;
        }
    }

    /// <summary>Writes the field, unless it has the default value of a missing key.</summary>
    public void Write(Utf8JsonWriter json, TRow row)
    {
        if (Int is not null && Int(row) is not 0 and var number)
            json.WriteNumber(encoded, number);
        else if (Text is not null && Text(row) is { Length: > 0 } text)
            json.WriteString(encoded, text);
        else if (Long is not null && Long(row) is not 0 and var large)
            json.WriteNumber(encoded, large);
        else if (OptionalInt is not null && OptionalInt(row) is { } optional)
            json.WriteNumber(encoded, optional);
    }
}
