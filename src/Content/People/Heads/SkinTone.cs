namespace MorvaneWorld.Content.People;

internal enum SkinTone { Pale, Rosy, Warm, Weathered, Olive, Brown, Dark }

/// <summary>The skin tones as a texture with one pixel each. The bare hands of an outfit select their tone by a texture offset.</summary>
internal static class SkinTones
{
    private static readonly Color[] Colors = [.. "DDB8A2 E0B096 D8A480 CE9C7E C0906A A87650 8E5E40".Split(' ').Select(Color.FromHex)];

    public static readonly Texture2D Texture =
        new("Skin tones", Colors.Length, 1, [.. Colors.SelectMany(color => BitConverter.GetBytes(color.ToBytes()))])
        {
            HasMipmaps = false,
            Smooth = false
        };

    public static Color ColorOf(SkinTone tone) => Colors[(int)tone];

    public static Vector2 OffsetOf(SkinTone tone) => new(((int)tone + 0.5f) / Colors.Length, 0.5f);
}
