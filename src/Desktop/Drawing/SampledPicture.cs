namespace MorvaneWorld.Desktop.Drawing;

/// <summary>
/// One of several pictures that together make a sharper one, because each is drawn with another offset of less than a pixel.
/// </summary>
/// <param name="Canvas">Where it is drawn.</param>
/// <param name="Number">Increases by one with each picture.</param>
/// <param name="Enlargement">How many times wider the sharper picture is.</param>
internal sealed record SampledPicture(GlCanvas Canvas, int Number, float Enlargement)
{
    /// <summary>The pictures with the same offset are so many apart.</summary>
    public const int Offsets = 4;

    /// <summary>Its multiples are spread evenly between whole numbers.</summary>
    private const float GoldenRatio = 0.618034f;

    private static readonly int OffsetId = ShaderProperty.Id("_Offset");

    /// <summary>Whether the camera saw the same in the last picture.</summary>
    public bool IsResting { get; init; }

    /// <summary>What the camera of the map sees.</summary>
    public SeenFrom View { get; init; }

    /// <summary>On the map, whether the samples of earlier pictures are moved to where the same places are now.</summary>
    public bool FollowsView { get; init; }

    /// <summary>How far the camera has moved then. W is 1, or 0 if there is no last picture.</summary>
    public Vector4 CameraStep { get; init; }

    /// <summary>Whether the light has changed so much that the samples of earlier pictures must get that of this one.</summary>
    public bool HasNewLight { get; init; }

    /// <summary>
    /// If its canvas keeps the colours of the last picture with the same offset where nothing has changed for a while: the depth that is used instead
    /// of its own. It hides what is skipped.
    /// </summary>
    public uint? SkippingDepth { get; init; }

    /// <summary>The number of its offset.</summary>
    public int Place => Number % Offsets;

    public uint Depth => Canvas.Picture!.Depth;

    /// <summary>In its pixels.</summary>
    public Vector2 Offset => Place switch
    {
        0 => new(-0.25f, -0.25f),
        1 => new(0.25f, 0.25f),
        2 => new(0.25f, -0.25f),
        _ => new(-0.25f, 0.25f),
    };

    /// <summary>Moves what the camera sees by the offset.</summary>
    public Matrix4x4 Shift => Matrix4x4.CreateTranslation(2 * Offset.X / Canvas.Width, 2 * Offset.Y / Canvas.Height, 0);

    public void Describe(ShaderValues values) => values.Set(OffsetId, new(Offset, Enlargement, Number * GoldenRatio % 1));
}
