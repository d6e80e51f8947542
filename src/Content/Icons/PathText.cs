using System.Globalization;
using System.Runtime.CompilerServices;

namespace MorvaneWorld.Content.Icons;

/// <summary>Formats SVG path data with numbers in it, independent of the current culture.</summary>
[InterpolatedStringHandler]
public ref struct PathText(int literalLength, int formattedCount)
{
    private DefaultInterpolatedStringHandler text = new(literalLength, formattedCount, CultureInfo.InvariantCulture);

    public void AppendLiteral(string value) => text.AppendLiteral(value);

    public void AppendFormatted<T>(T value) => text.AppendFormatted(value);

    public override string ToString() => text.ToStringAndClear();
}
