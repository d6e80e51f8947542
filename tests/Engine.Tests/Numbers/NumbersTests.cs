/*
 * Checks the number helpers for angles, smoothing and chance, mostly at their edges: wrapping at
 * 360 degrees, opposite directions, and the ends of random ranges. Random results are made
 * predictable by a Chance whose Next returns a fixed value.
 */
namespace MorvaneWorld.Tests.Engine.Numbers;

public class NumbersTests
{
    /// <summary>
    /// From -90 to 725 is 815, and without two full turns 95. Exactly half a turn stays positive.
    /// </summary>
    [Theory]
    [InlineData(350, 10, 20)]
    [InlineData(10, 350, -20)]
    [InlineData(-90, 725, 95)]
    [InlineData(0, 180, 180)]
    public void Angle_differences_take_the_shortest_way(float from, float to, float way) => Assert.Equal(way, Angles.Difference(from, to), 3);

    /// <summary>
    /// Adding 360 to -1e-9 gives exactly 360 in a float, which would break the upper limit, so the
    /// result has to be 0.
    /// </summary>
    [Theory]
    [InlineData(-1e-9f, 0)]
    [InlineData(360, 0)]
    [InlineData(-30, 330)]
    public void Wrapped_angles_are_below_360_degrees(float angle, float wrapped) => Assert.Equal(wrapped, Angles.Wrap(angle));

    /// <summary>
    /// For opposite directions the cross product is zero and gives no axis, so any perpendicular
    /// one must do. The lengths of the vectors must not matter.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1, 1, 0, 0)]
    [InlineData(0, 0, 1, 0, 0, -2)]
    [InlineData(1, 0, 0, -1, 0, 0)]
    [InlineData(1, 2, 3, 3, -2, 1)]
    public void FromTo_rotates_one_direction_to_the_other(float ax, float ay, float az, float bx, float by, float bz)
    {
        var a = new Vector3(ax, ay, az);
        var b = new Vector3(bx, by, bz);
        var turned = Vector3.Transform(Vector3.Normalize(a), Angles.FromTo(a, b));
        Assert.True(Vector3.Distance(Vector3.Normalize(b), turned) < 1e-3f, $"{turned}");
    }

    [Fact]
    public void Signed_angles_depend_on_the_side()
    {
        Assert.Equal(90f, Angles.Signed(Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY), 3);
        Assert.Equal(-90f, Angles.Signed(Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY), 3);
        Assert.Equal(90f, Angles.Signed(Vector2.UnitY, -Vector2.UnitX), 3);
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(0.1f)]
    public void Smooth_following_does_not_overshoot(float frame)
    {
        var value = 0f;
        var speed = 0f;
        for (var t = 0f; t < 0.5f; t += frame)
        {
            var next = Smooth.Follow(value, 10f, ref speed, 0.25f, frame);
            Assert.InRange(next, value, 10f);
            value = next;
        }

        Assert.InRange(value, 9f, 10f);
        // The speed is carried from call to call, so a new movement has to start from zero.
        speed = 0f;
        // The way from 350 to 10 leads up through 360, so the result may exceed 360 instead of
        // running back.
        Assert.InRange(Smooth.FollowAngle(350f, 10f, ref speed, 0.25f, frame), 350f, 370f);
    }

    [Fact]
    public void Random_numbers_are_within_their_bounds()
    {
        // This is the largest float below 1. The upper bound of whole numbers is excluded, hence 2
        // for the range 0 to 3.
        var highest = new Fixed(0.99999994f);
        Assert.Equal((2, 5f), (highest.Range(0, 3), MathF.Round(highest.Range(3f, 5f), 3)));
        Assert.Equal((0, 3f), (new Fixed(0f).Range(0, 3), new Fixed(0f).Range(3f, 5f)));
        // An empty range gives its lower bound.
        Assert.Equal(7, highest.Range(7, 7));
        // The width of this range does not fit into an int, and even a Next of 1 must stay below
        // the upper bound.
        Assert.Equal(int.MaxValue - 1, new Fixed(1f).Range(int.MinValue, int.MaxValue));
        Assert.False(highest.Happens(0f));
        Assert.True(highest.Happens(1f));
    }

    private sealed class Fixed(float value) : Chance
    {
        public override float Next() => value;
    }
}
