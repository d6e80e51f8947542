/*
 * Compares the shapes of the ingredient icons pair by pair, regardless of colour, and fails when
 * two cover nearly the same area.
 */
using MorvaneWorld.Content.Icons;
using SkiaSharp;

namespace MorvaneWorld.Tests.Content;

public sealed class IngredientIconTests
{
    private const int Size = 48;

    [Fact]
    public void Ingredients_have_different_outlines()
    {
        var outlines = IconBook.IngredientIconNames.ToDictionary(name => name, Outline);

        Assert.All(outlines, one => Assert.All(outlines.Where(other => other.Key != one.Key), other =>
            Assert.True(Overlap(one.Value, other.Value) < 0.85f, $"{one.Key} looks like {other.Key}")));
    }

    /// <summary>
    /// Pixels that are at least about half opaque belong to the shape.
    /// </summary>
    private static bool[] Outline(string name)
    {
        using var bitmap = SKBitmap.FromImage(IconBook.Get(name).ImageFor(Size, Size));
        return [.. bitmap.Pixels.Select(pixel => pixel.Alpha > 127)];
    }

    /// <summary>The common part of two areas, as a fraction of both together.</summary>
    private static float Overlap(bool[] one, bool[] other)
    {
        // Pairs pixels by index, so both icons need the same Size. Two shapes of 100 pixels that
        // share 80 give 80 / 120 = 0.67.
        var pairs = one.Zip(other).ToList();
        return pairs.Count(pair => pair.First && pair.Second) / (float)pairs.Count(pair => pair.First || pair.Second);
    }
}
