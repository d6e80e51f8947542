using System.Globalization;

namespace MorvaneWorld.Comics;

/// <summary>What a comic's picture is drawn for. It is a part of the picture's address.</summary>
/// <param name="Aspect">Width divided by height of a wide window, rounded; 0 for the portrait screen.</param>
/// <param name="Player">Only for a picture that shows the player.</param>
public sealed record PictureVariant(float Aspect = 0, PlayerLook? Player = null)
{
    /// <summary>The variant for the current window, without the player.</summary>
    public static PictureVariant OfWindow
    {
        get
        {
            var screen = Host.Current.Screen;
            return new(screen.Widening > 1 ? MathF.Round(screen.Size.X / screen.Size.Y * screen.Widening, 1) : 0);
        }
    }

    public static PictureVariant Parse(string text) => text.Split(';') is [var aspect, var look]
        ? new(float.Parse(aspect, CultureInfo.InvariantCulture), look.Length > 0 ? PlayerLook.Parse(look) : null)
        : throw new FormatException($"\"{text}\" describes no variant of a picture.");

    public string AddressOf(string picture) => this == new PictureVariant()
        ? picture
        : string.Create(CultureInfo.InvariantCulture, $"{picture}[{Aspect};{Player}]");
}
