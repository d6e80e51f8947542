using System.Text.Json;

namespace MorvaneWorld.Protocol.StaticData;

/// <summary>A table of the document: its key, its list of rows, and how to read and write them.</summary>
internal abstract class Table(string key)
{
    public string Key => key;
    public JsonEncodedText EncodedKey { get; } = JsonEncodedText.Encode(key);

    public abstract void Read(ref JsonTokens tokens, Container container, Action<StaticDataFault>? report);
    public abstract void Write(Utf8JsonWriter json, Container container);
}

internal sealed class Table<TRow>(string key, Func<Container, List<TRow>> rowsOf, Shape<TRow> shape) : Table(key)
    where TRow : class, new()
{
    private readonly Column<TRow>[] columns = [.. shape.Columns];
    private bool firstWins = shape.Id is not null;

    /// <summary>Keeps rows with duplicate ids. The later one replaces the earlier when the table is indexed.</summary>
    public Table<TRow> LaterWins()
    {
        firstWins = false;
        return this;
    }

    /// <summary>Adds the rows of the current list. Invalid rows and duplicate ids are skipped.</summary>
    public override void Read(ref JsonTokens tokens, Container container, Action<StaticDataFault>? report)
    {
        if (tokens.Current.TokenType != JsonTokenType.StartArray)
        {
            report?.Invoke(new StaticDataFault(Key, null, "is not a list"));
            tokens.Skip();
            return;
        }

        var rows = rowsOf(container);
        HashSet<int>? taken = firstWins ? [.. rows.Select(row => shape.Id!(row))] : null;
        while (tokens.Next() && tokens.Current.TokenType != JsonTokenType.EndArray)
        {
            var row = new TRow();
            var fault = ReadRow(ref tokens, row);
            if (fault is null && taken?.Add(shape.Id!(row)) == false)
                fault = "repeats a number that is taken";
            if (fault is null)
                rows.Add(row);
            else
                report?.Invoke(new StaticDataFault(Key, shape.Id?.Invoke(row), fault));
        }
    }

    public override void Write(Utf8JsonWriter json, Container container)
    {
        json.WriteStartArray(EncodedKey);
        foreach (var row in rowsOf(container))
        {
            json.WriteStartObject();
            foreach (var column in columns)
                column.Write(json, row);
            json.WriteEndObject();
        }

        json.WriteEndArray();
    }

    /// <summary>Fills a row. Returns the problem, or null if there is none.</summary>
    private string? ReadRow(ref JsonTokens tokens, TRow row)
    {
        if (tokens.Current.TokenType != JsonTokenType.StartObject)
        {
            tokens.Skip();
            return "is not a row";
        }

        string? fault = null;
        var expected = 0;
        while (tokens.Next() && tokens.Current.TokenType == JsonTokenType.PropertyName)
        {
            var column = Find(in tokens.Current, ref expected);
            tokens.Next();
            if (column?.Read(ref tokens.Current, row) != false)
            {
                if (column is null)
                    tokens.Skip();
                continue;
            }

            fault ??= $"has a wrong value for \"{column.Key}\"";
            tokens.Skip();
        }

        return fault;
    }

    /// <summary>Keys are usually in order, so the search starts after the last one found.</summary>
    private Column<TRow>? Find(in Utf8JsonReader name, ref int expected)
    {
        for (var tried = 0; tried < columns.Length; tried++)
        {
            var column = columns[expected];
            if (++expected == columns.Length)
                expected = 0;
            if (name.ValueIsEscaped ? name.ValueTextEquals(column.Utf8Key) : name.ValueSpan.SequenceEqual(column.Utf8Key))
                return column;
        }

        return null;
    }
}
