namespace MorvaneWorld.Ui;

/// <summary>Selects the plural form of a noun.</summary>
public static class Plurals
{
    /// <summary>Index of the plural form: one, other; in Slavic languages one, few, many; in Japanese there is only one.</summary>
    public static int FormFor(string languageCode, float value)
    {
        var whole = (long)Math.Abs(value);
        var isWhole = value == MathF.Truncate(value);
        var units = whole % 10;
        var tens = whole % 100;
        var isFew = units is >= 2 and <= 4 && tens is < 12 or > 14;
        return languageCode switch
        {
            "ja" => 0,
            "fr" or "pt" => whole < 2 ? 0 : 1,
            "ru" when !isWhole => 1,
            "ru" => units == 1 && tens != 11 ? 0 : isFew ? 1 : 2,
            "pl" when !isWhole => 1,
            "pl" => whole == 1 ? 0 : isFew ? 1 : 2,
            _ => isWhole && whole == 1 ? 0 : 1,
        };
    }
}
