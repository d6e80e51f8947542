/*
 * Checks the values a Curve gives between, at and beyond its keys, for linear, smoothed and
 * hand-set tangents.
 */
using MorvaneWorld.Engine.Animation;

namespace MorvaneWorld.Tests.Engine.Animation;

public class CurveTests
{
    /// <summary>
    /// The keys are passed out of order and must be sorted: 0.5 then lies midway between 1 and 3.
    /// </summary>
    [Theory]
    [InlineData(-1f, 1f)]
    [InlineData(0.5f, 2f)]
    [InlineData(1.5f, 3f)]
    [InlineData(9f, 3f)]
    public void Linear_curve_is_constant_outside_its_range(float time, float expected) =>
        Assert.Equal(expected, Curve.Linear((2f, 3f), (0f, 1f), (1f, 3f)).Evaluate(time), 4);

    [Fact]
    public void Smooth_curve_never_overshoots()
    {
        var curve = Curve.Smooth((0f, 0f), (0.1f, 1f), (1f, 1f), (1.2f, 0f));
        for (var t = 0f; t <= 1.2f; t += 0.01f)
            Assert.InRange(curve.Evaluate(t), -1e-4f, 1f + 1e-4f);
        Assert.Equal(1.2f, curve.Length);
    }

    [Fact]
    public void Tangents_shape_the_curve_and_infinite_ones_make_steps()
    {
        // With cubic Hermite interpolation the middle is 0.125 * 4 + 0.125 * 4 = 1, although both
        // keys are 0.
        var bent = new Curve(new CurveKey(0f, 0f, 0f, 4f), new CurveKey(1f, 0f, -4f, 0f));
        Assert.Equal(1f, bent.Evaluate(0.5f), 4);
        // An infinite tangent holds 5 right up to the next key.
        var step = new Curve(new CurveKey(0f, 5f, 0f, float.PositiveInfinity), new CurveKey(1f, 7f));
        Assert.Equal((5f, 7f), (step.Evaluate(0.99f), step.Evaluate(1f)));
        Assert.Equal(0f, new Curve().Evaluate(1f));
    }
}
