namespace MorvaneWorld.Comics;

public enum CutsceneType
{
    /// <summary>The camera moves across one picture.</summary>
    Sliding = 0,

    /// <summary>A timeline animates two pictures and the camera.</summary>
    Zooming = 1,
}

public enum SlidingDirection
{
    UpToDown = 0,
    RightToLeft = 1,
    DownToUp = 2,
    LeftToRight = 3,
}

/// <param name="Anchor">The anchor and pivot of the caption box, from 0 to 1, starting at the lower left corner of the screen.</param>
public sealed record CutsceneTextData(string LocalizationTerm, bool GenderSpecific, Vector2 Anchor);

/// <summary>The settings of a comic. Its pictures are loaded as <see cref="Texture"/>, its curve as <see cref="Curve"/>.</summary>
/// <param name="TimelineAssetPath">Contains "_m" or "_f" before the extension.</param>
public sealed record CutsceneSettings(
    CutsceneType CutsceneType, string CutsceneGraphicPath, string AnimationCurveAssetPath, string TimelineAssetPath)
{
    /// <summary>In the order of the caption markers.</summary>
    public IReadOnlyList<CutsceneTextData> CutsceneTextsData { get; init; } = [];

    public SlidingDirection CameraSlidingDirection { get; init; }

    /// <summary>The foreground picture, only for <see cref="CutsceneType.Zooming"/>.</summary>
    public string CutsceneSecondaryGraphicPath { get; init; } = "";

    /// <summary>Whether its picture depends on the <see cref="PlayerLook"/>: the foreground of a zooming comic, or the picture of another one.</summary>
    public bool ShowsPlayer { get; init; }
}

/// <summary>Fired when the player has held the skip button long enough.</summary>
public sealed record SkipCutscene;
