using System.Globalization;

namespace MorvaneWorld.Backend;

/// <summary>
/// Players find each other by a code of twelve digits, shown in three groups of four. It is the player's id with its
/// digits in another order, so that neighbours cannot be guessed by counting.
/// </summary>
public static class FriendIdFormatting
{
    public const int ID_LENGTH = 12;
    public const int ID_SEGMENT = 4;

    /// <summary>Which digit of the id stands at each place of the code.</summary>
    private static readonly int[] Scramble = [7, 2, 10, 5, 0, 9, 3, 11, 6, 1, 8, 4];

    public static string ShuffleId(long id)
    {
        var digits = Math.Abs((decimal)id).ToString("000000000000", CultureInfo.InvariantCulture)[^ID_LENGTH..];
        return string.Create(ID_LENGTH, digits, static (code, digits) =>
        {
            for (var i = 0; i < code.Length; i++)
                code[i] = digits[Scramble[i]];
        });
    }

    /// <summary>The id behind a code, or -1 when the text has not exactly twelve digits.</summary>
    public static long GetOriginalId(string text)
    {
        var code = GetDigitsFromString(text);
        if (code.Length != ID_LENGTH)
            return -1;
        Span<char> digits = stackalloc char[ID_LENGTH];
        for (var i = 0; i < ID_LENGTH; i++)
            digits[Scramble[i]] = code[i];
        return long.Parse(digits, CultureInfo.InvariantCulture);
    }

    public static string GetFormattedShuffledId(long id) => FormatPlayerId(ShuffleId(id));

    /// <summary>The shown form; nothing unless there are exactly twelve digits.</summary>
    public static string FormatPlayerId(string text)
    {
        var digits = GetDigitsFromString(text);
        return digits.Length == ID_LENGTH ? GetSegmentedId(digits) : "";
    }

    /// <summary>A blank after every fourth character, for a code that is still being typed.</summary>
    public static string GetSegmentedId(string text) =>
        string.Join(' ', text.Replace(" ", "").Chunk(ID_SEGMENT).Select(segment => new string(segment))).TrimEnd();

    /// <summary>The digits of any script, as plain ones.</summary>
    public static string GetDigitsFromString(string text) =>
        string.Concat(text.Where(char.IsDigit).Select(digit => (char)('0' + (int)char.GetNumericValue(digit))));

    public static bool IsValidId(string text) => text.Length == ID_LENGTH;
}
