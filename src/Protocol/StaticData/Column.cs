using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace MorvaneWorld.Protocol.StaticData;

/// <summary>A key of a row, with its value: a whole number or a text.</summary>
internal sealed class Column(string key, Type type, Func<object, object?> get, Action<object, object> set)
{
    private readonly JsonEncodedText encoded = JsonEncodedText.Encode(key);

    public Column(FieldInfo field) : this(KeyOf(field), field.FieldType, field.GetValue, field.SetValue)
    {
    }

    public string Key => key;
    public ReadOnlySpan<byte> Utf8Key => encoded.EncodedUtf8Bytes;

    public static string KeyOf(FieldInfo field) =>
        field.GetCustomAttribute<JsonPropertyNameAttribute>()?.Name ?? JsonNamingPolicy.SnakeCaseLower.ConvertName(field.Name);

    public int ReadInt(object row) => (int)get(row)!;

    /// <summary>Reads the current value; false if it has the wrong type. Null counts as missing.</summary>
    public bool Read(ref Utf8JsonReader value, object row)
    {
        switch (value.TokenType)
        {
            case JsonTokenType.Number when type == typeof(long) && value.TryGetInt64(out var large):
                set(row, large);
                return true;
            case JsonTokenType.Number when (type == typeof(int) || type == typeof(int?)) && value.TryGetInt32(out var number):
                set(row, number);
                return true;
            case JsonTokenType.String when type == typeof(string):
                set(row, value.GetString()!);
                return true;
            default:
                return value.TokenType == JsonTokenType.Null;
        }
    }

    /// <summary>Writes the field, unless it has the default value of a missing key.</summary>
    public void Write(Utf8JsonWriter json, object row)
    {
        switch (get(row))
        {
            case string { Length: > 0 } text:
                json.WriteString(encoded, text);
                break;
            case long and not 0 and var large:
                json.WriteNumber(encoded, large);
                break;
            case int number when number != 0 || type == typeof(int?):
                json.WriteNumber(encoded, number);
                break;
        }
    }
}
