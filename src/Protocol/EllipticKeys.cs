using System.Globalization;
using System.Numerics;
using System.Security.Cryptography;

namespace MorvaneWorld.Protocol;

/// <summary>
/// Creates keys of the curve P-256. Some systems can import, sign and verify with such keys, but not create them: compatibility layers for
/// Windows programs, for example.
/// </summary>
internal static class EllipticKeys
{
    private const int Bytes = 32;

    private static readonly BigInteger Prime = Number("ffffffff00000001000000000000000000000000ffffffffffffffffffffffff");
    private static readonly BigInteger Order = Number("ffffffff00000000ffffffffffffffffbce6faada7179e84f3b9cac2fc632551");

    private static readonly Point Generator = new(
        Number("6b17d1f2e12c4247f8bce6e563a440f277037d812deb33a0f4a13945d898c296"),
        Number("4fe342e2fe1a7f9b8ee7eb4a7c0f9e162bce33576b315ececbb6406837bf51f5"));

    public static ECParameters New()
    {
        var secret = NewSecret();
        var point = Multiply(Generator, secret);
        return new()
        {
            Curve = ECCurve.NamedCurves.nistP256,
            D = ToBytes(secret),
            Q = new ECPoint { X = ToBytes(point.X), Y = ToBytes(point.Y) },
        };
    }

    /// <summary>Numbers outside the range are drawn again, because a remainder would make some keys more likely.</summary>
    private static BigInteger NewSecret()
    {
        while (true)
        {
            var secret = new BigInteger(RandomNumberGenerator.GetBytes(Bytes), isUnsigned: true);
            if (secret > 0 && secret < Order)
                return secret;
        }
    }

    /// <summary>Adds up the doublings of a point that the bits of the factor select, from the highest bit to the lowest.</summary>
    private static Point Multiply(Point point, BigInteger factor)
    {
        var sum = point;
        for (var bit = (int)factor.GetBitLength() - 2; bit >= 0; bit--)
        {
            // The slope of the tangent. The curve is y² = x³ - 3x + b.
            sum = Add(sum, sum, 3 * (sum.X * sum.X - 1) * Inverse(2 * sum.Y));
            if (!(factor >> bit).IsEven)
                sum = Add(sum, point, (point.Y - sum.Y) * Inverse(point.X - sum.X));
        }

        return sum;
    }

    /// <summary>The sum of two points: the line through them meets the curve a third time, and the sum lies opposite.</summary>
    private static Point Add(Point a, Point b, BigInteger slope)
    {
        var x = Modulo(slope * slope - a.X - b.X);
        return new(x, Modulo(slope * (a.X - x) - a.Y));
    }

    private static BigInteger Inverse(BigInteger value) => BigInteger.ModPow(Modulo(value), Prime - 2, Prime);

    private static BigInteger Modulo(BigInteger value) => (value % Prime + Prime) % Prime;

    private static BigInteger Number(string hex) => BigInteger.Parse("0" + hex, NumberStyles.HexNumber, CultureInfo.InvariantCulture);

    private static byte[] ToBytes(BigInteger value)
    {
        var bytes = new byte[Bytes];
        var written = value.GetByteCount(isUnsigned: true);
        value.TryWriteBytes(bytes.AsSpan(Bytes - written), out _, isUnsigned: true, isBigEndian: true);
        return bytes;
    }

    private readonly record struct Point(BigInteger X, BigInteger Y);
}
