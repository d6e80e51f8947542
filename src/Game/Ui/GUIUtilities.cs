namespace MorvaneWorld.Ui;

/// <summary>Helpers shared by several screens.</summary>
public static class GUIUtilities
{
    /// <summary>From this number on, badges show "999+".</summary>
    public const int MaxDefaultLabelValue = 1000;
    public const int MaxDefaultShortLabelValue = 1000;
    public const string MaxLabelValueSign = "+";

    /// <summary>Size relative to half the view, so that the quad extends slightly beyond the picture.</summary>
    private const float Cover = 2.025f;

    public static string GetQuantity(int value, int maxValue = MaxDefaultLabelValue) =>
        value < maxValue ? Texts.Number(value) : Texts.Number(maxValue - 1) + MaxLabelValueSign;

    public static string GetQuantityShort(int value, int maxValue = MaxDefaultShortLabelValue) => Texts.Number(Math.Min(value, maxValue - 1));

    /// <summary>The opaque average of two colours.</summary>
    public static Color BlendColors(Color a, Color b) => Color.Lerp(a, b, 0.5f).WithAlpha(1f);

    /// <summary>Places a quad of size 1 in front of the camera so that it covers the whole view.</summary>
    public static void QuadCoverCamera(Transform quad, Camera camera)
    {
        var distance = camera.Near + 0.01f;
        quad.Position = camera.Transform.Position + camera.Transform.Forward * distance;
        var height = Cover * distance * MathF.Tan(camera.FieldOfView * MathF.PI / 360f);
        quad.LocalScale = new Vector3(height * camera.PictureAspect, height, 1f);
    }
}
