using System.Globalization;

namespace MorvaneWorld.Backend;

/// <summary>
/// Formats friend codes: twelve digits in three groups. A code is the player's id with permuted digits, so that codes of neighbouring ids
/// are not similar.
/// </summary>
public static class FriendIdFormatting
{
    public const int ID_LENGTH = 12;
    public const int ID_SEGMENT = 4;

    /// <summary>For each digit of the code, its position in the id.</summary>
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

    /// <summary>Converts a code to an id. Returns −1 if the text does not have exactly twelve digits.</summary>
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

    /// <summary>Formats a code. Empty if there are not exactly twelve digits.</summary>
    public static string FormatPlayerId(string text)
    {
        var digits = GetDigitsFromString(text);
        return digits.Length == ID_LENGTH ? GetSegmentedId(digits) : "";
    }

    /// <summary>Inserts a space after every fourth character of a code that is being entered.</summary>
    public static string GetSegmentedId(string text) =>
        string.Join(' ', text.Replace(" ", "").Chunk(ID_SEGMENT).Select(segment => new string(segment))).TrimEnd();

    /// <summary>Extracts the digits of any script as ASCII digits.</summary>
    public static string GetDigitsFromString(string text) =>
        string.Concat(text.Where(char.IsDigit).Select(digit => (char)('0' + (int)char.GetNumericValue(digit))));

    public static bool IsValidId(string text) => text.Length == ID_LENGTH;
}
