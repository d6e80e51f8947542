/*
 * Paints clouds, silhouettes and stars as brightness masks and packs them into the red, green and
 * blue channels of one texture. Paint runs one instance per channel in parallel, each with its own
 * bitmap, canvas and random numbers. Ranks picks the silhouettes by skyline and layers them from
 * far to near; these and the clouds go through Fill, which makes the picture continue across its
 * left and right edges. Dome supplies the matching mesh, whose texture coordinates must use the
 * same altitude limits as the canvas.
 */
using SkiaSharp;

namespace MorvaneWorld.Content.Scenery;

/// <summary>
/// Paints the texture of the shader "PlaceSky": half of the horizon, which is displayed twice. Canvas units are degrees, with x to the
/// right of z and y up.
/// </summary>
internal sealed class SkyMask(SKCanvas canvas, Random random)
{
    /// <summary>
    /// Distance of the dome in metres. The ground disc is scaled from it too, so that both fit
    /// together.
    /// </summary>
    public const float Radius = 70;

    private const int Width = 3072;
    private const int Height = 800;
    private const float MinAltitude = -2;
    private const float MaxAltitude = 45;

    private static readonly Lazy<Mesh> DomeMesh = new(MakeDome);

    public static Mesh Dome => DomeMesh.Value;

    public static Texture2D Paint(Skyline skyline, int seed)
    {
        var texture = new Texture2D("Sky", Width, Height) { HasMipmaps = false, Repeats = true };
        Action<SkyMask>[] channels = [sky => sky.Clouds(), sky => sky.Ranks(skyline), sky => sky.Stars()];
        // Each channel has its own seed and writes its own bytes of the pixels, so the threads
        // need no lock and the result does not depend on their timing.
        Parallel.For(0, channels.Length, channel =>
        {
            using var bitmap = new SKBitmap(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque);
            using var canvas = new SKCanvas(bitmap);
            canvas.Clear(SKColors.Black);
            canvas.Scale(Width / 180f, Height / (MaxAltitude - MinAltitude));
            // Moves −90° and the lowest altitude to the bitmap's first column and row. Rows
            // therefore count upwards from the horizon, as the dome's coordinates do.
            canvas.Translate(90, -MinAltitude);
            channels[channel](new(canvas, new(seed + channel)));
            var painted = bitmap.GetPixelSpan();
            // Shapes are painted so that their value is in red, the first of four bytes; that byte
            // goes to the channel's place.
            for (var i = 0; i < painted.Length; i += 4)
                texture.Pixels[i + channel] = painted[i];
        });
        return texture;
    }

    private static Mesh MakeDome()
    {
        const int Around = 72;
        float[] heights = [-6, 0, 6, 12, 20, 28, 36, 45, 65, 90];
        var builder = new MeshBuilder();
        // The last column repeats the first position with a texture coordinate that is 2 higher;
        // without it, the closing strip would run backwards through the whole picture.
        for (var row = 0; row < heights.Length; row++)
            for (var i = 0; i <= Around; i++)
            {
                var direction = Vector3.Transform(Vector3.UnitZ, Rotation.Euler(-heights[row], i * 360f / Around, 0));
                // The coordinate starts at 0.5, the canvas's x = 0, in the direction of z. It
                // grows by 1 every 180°, which shows the picture twice.
                var corner = builder.Add(direction * Radius, -direction,
                    new(0.5f + i * 2f / Around, (heights[row] - MinAltitude) / (MaxAltitude - MinAltitude)));
                // The first row and column only supply vertices, as the triangles reach back to
                // the previous ones.
                if (row == 0 || i == 0)
                    continue;
                builder.Triangle(corner, corner - Around - 1, corner - 1);
                builder.Triangle(corner - 1, corner - Around - 1, corner - Around - 2);
            }

        return builder.Build("Sky");
    }

    private float Range(float from, float to) => float.Lerp(from, to, random.NextSingle());

    /// <summary>Fills a shape with a gradient from top to bottom, and repeats it beyond both ends of the canvas.</summary>
    private void Fill(Action<SKPathBuilder> shape, float top, float foot, bool isVeil = false)
    {
        using var builder = new SKPathBuilder();
        shape(builder);
        using var path = builder.Detach();
        // A veil varies in opacity, so overlapping clouds add up. Other shapes are opaque and
        // replace what is behind them.
        SKColor Of(float value) => isVeil ? SKColors.White.WithAlpha((byte)(value * 255)) : new((byte)(value * 255), 0, 0);
        var bounds = path.Bounds;
        // With y up, Bottom is the highest altitude. The gradient ends at the horizon even if the
        // shape reaches below it.
        using var shader = SKShader.CreateLinearGradient(new(0, bounds.Bottom), new(0, Math.Max(bounds.Top, 0)), [Of(top), Of(foot)],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        foreach (var shift in (ReadOnlySpan<float>)[-180, 0, 180])
        {
            canvas.Save();
            canvas.Translate(shift, 0);
            canvas.DrawPath(path, paint);
            canvas.Restore();
        }
    }

    private void Clouds()
    {
        for (var bank = 0; bank < 34; bank++)
        {
            // The fraction of multiples of 0.618 spreads neighbouring banks over altitudes from 9°
            // to 37°: the first three are at 9°, 26.3° and 15.6°. Higher banks are longer.
            float x = -90 + bank * 180f / 34 + Range(-3, 3), y = 9 + bank * 0.618f % 1 * 28, length = Range(9, 17) * (0.55f + y / 40);
            Fill(path =>
            {
                for (var puff = 0; puff < 13; puff++)
                {
                    var along = Range(-1, 1);
                    var size = (1.15f - MathF.Abs(along)) * length * Range(0.1f, 0.19f);
                    // The rectangle starts at its lowest altitude, so puffs rise mostly above y
                    // and the cloud has a flat base. They are largest in the middle.
                    path.AddOval(SKRect.Create(x + along * length * 0.8f - size * 1.5f, y - size * 0.15f, size * 3, size * 1.7f));
                }

                path.AddOval(SKRect.Create(x - length * 1.2f, y - 0.3f, length * 2.4f, length * 0.07f));
            }, 0.95f, 0.1f, isVeil: true);
        }
    }

    private void Stars()
    {
        using var paint = new SKPaint { IsAntialias = true };
        for (var star = 0; star < 700; star++)
        {
            var y = Range(12, MaxAltitude - 1);
            // Stars fade towards the horizon, to half at 14°.
            paint.Color = SKColors.White.WithAlpha((byte)(Range(90, 255) * Math.Min(1, y / 28)));
            // The fourth power makes nearly all stars small and a few up to 0.125° in radius.
            canvas.DrawCircle(Range(-90, 90), y, 0.045f + 0.08f * MathF.Pow(Range(0, 1), 4), paint);
        }
    }

    /// <summary>
    /// Later layers cover earlier ones and have higher values, which tell near from far. Changing
    /// the order would put distant hills in front.
    /// </summary>
    private void Ranks(Skyline skyline)
    {
        if (skyline == Skyline.Trunks)
        {
            Trunks(70, 0.35f, 0.2f);
            Trunks(40, 0.6f, 0.38f);
            Trunks(22, 1, 0.58f);
            return;
        }

        Fill(path => Ridge(path, skyline == Skyline.FarShore ? 14 : 11, 15, 0.9f), 0.3f, 0.08f);
        Fill(path => Ridge(path, 6.5f, 10, 0.3f), 0.4f, 0.14f);
        // The hills under the firs have a period of 36°, which fits five times into 180°, so they
        // join at the edges.
        Fill(path => Row(path, 260, x => Fir(path, x, 1.6f + 1.4f * MathF.Sin(x * MathF.Tau / 36 + 1), Range(1.2f, 2.4f))), 0.55f, 0.2f);
        if (skyline == Skyline.FarShore)
            Fill(path => Tower(path, 7, 1.1f, 6.5f, 2.6f), 0.6f, 0.22f);
        else if (skyline == Skyline.Roofs)
            Fill(path => Row(path, 60, x => Tower(path, x, Range(1.2f, 2.2f), Range(3, 7), Range(2, 3.5f))), 0.7f, 0.25f);
        else
            Fill(path => Row(path, 44, x => Grove(path, x, Range(0.8f, 1.9f))), 0.72f, 0.3f);
        if (skyline is not (Skyline.Roofs or Skyline.Graveyard))
            return;
        // One gradient spans the whole group up to the main roof's tip at 26°, so a wall's top at
        // 6.5° gets about 0.39 instead of 0.8.
        Fill(path =>
        {
            var x = skyline == Skyline.Roofs ? 3.5f : 10;
            Tower(path, x, 1.7f, 15, 11);
            Tower(path, x - 1.6f, 0.35f, 15.5f, 2.6f);
            Tower(path, x + 1.6f, 0.35f, 15.5f, 2.6f);
            Tower(path, x + 5, 4.5f, 6.5f, 4.5f);
        }, 0.8f, 0.25f);
    }

    private void Row(SKPathBuilder path, int count, Action<float> shape)
    {
        // A strip along the horizon closes gaps between the shapes. Each shape then moves by up to
        // half a spacing; those crossing an edge are completed by Fill's copies.
        path.AddRect(new(-90, MinAltitude, 90, 0.5f));
        for (var i = 0; i < count; i++)
            shape(-90 + (i + Range(-0.5f, 0.5f)) * 180 / count);
    }

    private void Ridge(SKPathBuilder path, float height, int peaks, float roughness)
    {
        var step = 180f / peaks;
        path.MoveTo(-90, MinAltitude);
        for (var peak = 0; peak < peaks; peak++)
        {
            // The first valley has a fixed height, the same as the end of the line, so the ridge
            // joins its own copy.
            float x = -90 + peak * step, low = height * (peak == 0 ? 0.4f : Range(0.3f, 0.5f)), top = height * Range(0.58f, 1);
            path.LineTo(x, low);
            for (var i = 1; i < 8; i++)
            {
                // Roughness blends from a round hill to a pointed one. Points shift by at most 0.3
                // of their spacing, so the line does not turn back.
                var rise = float.Lerp(MathF.Sin(i * MathF.PI / 8), 1 - MathF.Abs(i - 4) / 4f, roughness);
                path.LineTo(x + step * (i + Range(-0.3f, 0.3f)) / 8, float.Lerp(low, top, rise) + Range(-0.5f, 0.5f) * roughness);
            }
        }

        path.LineTo(90.2f, height * 0.4f);
        path.LineTo(90.2f, MinAltitude);
    }

    private static void Fir(SKPathBuilder path, float x, float ground, float height)
    {
        // The 2° wide ground overlaps that of the next fir even at the largest spacing of 1.4°.
        path.AddRect(new(x - 1, MinAltitude, x + 1, ground));
        for (var tier = 0; tier < 3; tier++)
        {
            // Tiers start 0.25 of the height apart but are 0.55 high, so they overlap; the upper
            // ones are narrower.
            float foot = ground - 0.2f + height * tier * 0.25f, half = height * (0.32f - tier * 0.08f);
            path.AddPoly([new(x - half, foot), new(x + half, foot), new(x, foot + height * 0.55f)]);
        }
    }

    private void Grove(SKPathBuilder path, float x, float size)
    {
        for (var i = 0; i < 9; i++)
            path.AddCircle(x + Range(-1, 1) * size, Range(0.2f, 1.3f) * size, size * Range(0.3f, 0.55f));
    }

    private static void Tower(SKPathBuilder path, float x, float half, float height, float roof) =>
        path.AddPoly([new(x - half, MinAltitude), new(x + half, MinAltitude), new(x + half, height), new(x + half * 1.2f, height), new(x, height + roof),
            new(x - half * 1.2f, height), new(x - half, height)]);

    private void Trunks(int count, float half, float nearness)
    {
        Fill(path => Row(path, count, x =>
        {
            float lean = Range(-2.5f, 2.5f), own = half * Range(0.6f, 1.3f), fork = Range(10, 22), side = Range(0, 1) < 0.5f ? -1 : 1;
            path.AddPoly([new(x - own * 1.9f, MinAltitude), new(x + own * 1.9f, MinAltitude), new(x + own, 2), new(x + lean + own * 0.6f, MaxAltitude),
                new(x + lean - own * 0.6f, MaxAltitude), new(x - own, 2)]);
            // Follows the trunk's lean to the height of the fork, so that the branch starts on it:
            // a lean of 2.5° gives 1° at 18°.
            var root = x + lean * fork / MaxAltitude;
            path.AddPoly([new(root - own * 0.5f, fork), new(root + own * 0.5f, fork), new(root + side * Range(4, 8), fork + 14)]);
            Grove(path, x + 2, half * 1.2f + 0.6f);
        }), nearness * 1.3f, nearness * 0.5f);
        Fill(path =>
        {
            // Near foliage hangs higher, at 29.8° compared with 21.4° for the farthest layer, so
            // the layers behind stay visible below it.
            var lowest = 17 + nearness * 22;
            path.AddRect(new(-90, lowest + 5, 90, MaxAltitude + 1));
            for (var leaf = 0; leaf < 900; leaf++)
            {
                float x = Range(-90, 90), size = Range(0.6f, 1.5f);
                // The wave repeats every 18° and so fits the edges, while the count shifts it
                // differently in each layer.
                path.AddOval(SKRect.Create(x, lowest + 3 + Range(-2, 2) + 2.2f * MathF.Sin(x * MathF.Tau / 18 + count), size * 2.2f,
                    size * 1.4f));
                // Fills the space between the wavy leaves and the solid area above.
                path.AddOval(SKRect.Create(x, lowest + 4, 3, 4));
            }
        }, nearness * 1.5f, nearness * 1.15f);
    }
}
