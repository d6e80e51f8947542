namespace MorvaneWorld.Comics;

public enum CutsceneType
{
    /// <summary>The camera slides over one picture.</summary>
    Sliding = 0,

    /// <summary>The timeline animates two pictures and the camera.</summary>
    Zooming = 1,
}

public enum SlidingDirection
{
    UpToDown = 0,
    RightToLeft = 1,
    DownToUp = 2,
    LeftToRight = 3,
}

/// <param name="Anchor">Where the box is anchored and pivoted, 0 to 1 from the lower left corner of the screen.</param>
public sealed record CutsceneTextData(string LocalizationTerm, bool GenderSpecific, Vector2 Anchor);

/// <summary>One comic. Its pictures load as <see cref="Texture"/>, its curve as <see cref="Curve"/>.</summary>
/// <param name="TimelineAssetPath">Has "_m" or "_f" before its extension.</param>
public sealed record CutsceneSettings(
    CutsceneType CutsceneType, string CutsceneGraphicPath, string AnimationCurveAssetPath, string TimelineAssetPath)
{
    /// <summary>In the order of the caption markers.</summary>
    public IReadOnlyList<CutsceneTextData> CutsceneTextsData { get; init; } = [];

    public SlidingDirection CameraSlidingDirection { get; init; }

    /// <summary>The foreground of a zooming comic.</summary>
    public string CutsceneSecondaryGraphicPath { get; init; } = "";
}

/// <summary>The player has held the skip button long enough.</summary>
public sealed record SkipCutscene;
