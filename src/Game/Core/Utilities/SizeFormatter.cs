using System.Globalization;

namespace MorvaneWorld.Core;

/// <summary>Formats file sizes.</summary>
public static class SizeFormatter
{
    private const int Step = 1024;

    private static readonly string[] Suffixes = ["B", "kB", "MB", "GB", "TB", "PB", "EB", "ZB", "YB"];

    /// <summary>The decimal separator of the game's language, not that of the operating system.</summary>
    private static NumberFormatInfo Numbers => new() { NumberDecimalSeparator = Texts.Translate("COMMON/MEASURE/SEPARATOR") };

    /// <summary>Short format without a space: "1.5kB".</summary>
    public static string FormatSize(int bytes)
    {
        decimal value = bytes;
        var power = 0;
        for (; Math.Round(value / Step) >= 1; power++)
            value /= Step;
        return value.ToString("N1", Numbers) + Suffixes[power];
    }

    /// <summary>Format with a number of decimal places: "1.5 kB".</summary>
    public static string FormatSize(long value, int decimalPlaces)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(decimalPlaces);
        var format = "N" + decimalPlaces;
        if (value == 0)
            return $"{0m.ToString(format, Numbers)} {Texts.Translate("COMMON/MEASURE/BYTES")}";
        var size = Math.Abs((decimal)value);
        var power = 0;
        for (; size >= Step; power++)
            size /= Step;
        // Use the next unit if rounding gives 1000 or more.
        if (Math.Round(size, decimalPlaces) >= 1000)
        {
            size /= Step;
            power++;
        }

        return $"{(value < 0 ? "-" : "")}{size.ToString(format, Numbers)} {Suffixes[power]}";
    }

    public static double LongToMegabytes(long value, int decimalPlaces) => Math.Round(value / (double)(Step * Step), decimalPlaces);
}
