using System.Globalization;
using System.Runtime.CompilerServices;

namespace MorvaneWorld.Content.Icons;

/// <summary>The shape of an icon, written with numbers in it. They get a decimal point, whatever the player's language puts there.</summary>
[InterpolatedStringHandler]
public ref struct PathText(int literalLength, int formattedCount)
{
    private DefaultInterpolatedStringHandler text = new(literalLength, formattedCount, CultureInfo.InvariantCulture);

    public void AppendLiteral(string value) => text.AppendLiteral(value);

    public void AppendFormatted<T>(T value) => text.AppendFormatted(value);

    public override string ToString() => text.ToStringAndClear();
}
