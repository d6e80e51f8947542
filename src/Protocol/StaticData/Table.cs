using System.Collections;
using System.Reflection;
using System.Text.Json;

namespace MorvaneWorld.Protocol.StaticData;

/// <summary>A table of the document: a list of rows in a field of <see cref="Container"/>.</summary>
internal sealed class Table
{
    /// <summary>Rows with duplicate ids are kept here: the later one replaces the earlier when the table is indexed.</summary>
    private static readonly string[] LaterWins = ["contracts", "effects", "inapp_prices"];

    /// <summary>A small compressed document may contain millions of empty rows. The largest table of the game has some hundred.</summary>
    private const int MaxRows = 25_000;

    private readonly FieldInfo field;
    private readonly Type rowType;
    private readonly Column[] columns;
    private readonly Column? id;

    private Table(FieldInfo field)
    {
        this.field = field;
        Key = Column.KeyOf(field);
        EncodedKey = JsonEncodedText.Encode(Key);
        rowType = field.FieldType.GetGenericArguments()[0];
        columns = [.. FieldsOf(rowType).Select(field => new Column(field))];
        if (rowType == typeof(Container.AutoEquip))
            columns = [.. columns, .. Container.AutoEquip.Weights];
        id = Array.Find(columns, column => column.Key == "id");
    }

    /// <summary>In the order of the document.</summary>
    public static Table[] All { get; } = [.. typeof(Container).GetFields().Select(field => new Table(field))];

    public string Key { get; }
    public JsonEncodedText EncodedKey { get; }

    /// <summary>Adds the rows of the current list. Invalid rows and duplicate ids are skipped.</summary>
    public void Read(ref JsonTokens tokens, Container container, Action<StaticDataFault>? report)
    {
        if (tokens.Current.TokenType != JsonTokenType.StartArray)
        {
            report?.Invoke(new StaticDataFault(Key, null, "is not a list"));
            tokens.Skip();
            return;
        }

        var rows = (IList)field.GetValue(container)!;
        HashSet<int>? taken = id is null || LaterWins.Contains(Key) ? null : [.. rows.Cast<object>().Select(id.ReadInt)];
        for (var count = 1; tokens.Next() && tokens.Current.TokenType != JsonTokenType.EndArray; count++)
        {
            if (count > MaxRows)
                throw new JsonException($"The table \"{Key}\" has more than {MaxRows} rows.");
            var row = Activator.CreateInstance(rowType)!;
            var fault = ReadRow(ref tokens, row);
            if (fault is null && taken?.Add(id!.ReadInt(row)) == false)
                fault = "repeats a number that is taken";
            if (fault is null)
                rows.Add(row);
            else
                report?.Invoke(new StaticDataFault(Key, id?.ReadInt(row), fault));
        }
    }

    public void Write(Utf8JsonWriter json, Container container)
    {
        json.WriteStartArray(EncodedKey);
        foreach (var row in (IList)field.GetValue(container)!)
        {
            json.WriteStartObject();
            foreach (var column in columns)
                column.Write(json, row);
            json.WriteEndObject();
        }

        json.WriteEndArray();
    }

    /// <summary>Fills a row. Returns the problem, or null if there is none.</summary>
    private string? ReadRow(ref JsonTokens tokens, object row)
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
    private Column? Find(in Utf8JsonReader name, ref int expected)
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

    /// <summary>The fields of a row, those of its base classes first.</summary>
    private static IEnumerable<FieldInfo> FieldsOf(Type? type) => type is null
        ? []
        : FieldsOf(type.BaseType).Concat(type.GetFields(BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Public));
}
