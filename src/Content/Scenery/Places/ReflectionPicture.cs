using MorvaneWorld.World;
using SkiaSharp;

namespace MorvaneWorld.Content.Scenery;

/// <summary>
/// Paints the small picture of a location that wet skin and steel reflect: the sky, bright haze in the middle, and the ground.
/// </summary>
internal static class ReflectionPicture
{
    private const int Size = 32;

    /// <summary>What figures on the map reflect at any hour.</summary>
    public static Texture2D OfMap { get; } =
        Paint(PlacePalette.Of(TimeOfDay.Day, WeatherControl.SelWeather.Default), Color.FromHex("80A040"));

    public static Texture2D Paint(PlacePalette colors, Color ground) => Texture2D.Paint("Reflections", Size, Size, canvas =>
    {
        using var land = SKShader.CreateLinearGradient(
            SKPoint.Empty,
            new(0, Size),
            [colors.Zenith.ToSkia(), colors.Haze.ToSkia(), Lit(ground, colors.Sun), Lit(ground, colors.Shade)],
            [0, 0.5f, 0.6f, 1],
            SKShaderTileMode.Clamp);
        using var glow = SKShader.CreateRadialGradient(
            new(Size * 0.5f, Size * 0.55f),
            Size * 0.55f,
            [colors.Glow.ToSkia(), colors.Glow.WithAlpha(0).ToSkia()],
            SKShaderTileMode.Clamp);
        foreach (var shader in (SKShader[])[land, glow])
        {
            using var paint = new SKPaint { Shader = shader };
            canvas.DrawPaint(paint);
        }
    });

    private static SKColor Lit(Color ground, Color light) => new Color(ground.R * light.R, ground.G * light.G, ground.B * light.B).ToSkia();
}
