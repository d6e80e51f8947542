namespace MorvaneWorld.Comics;

/// <summary>Fills a wide window around a comic with its picture, large and dark. A child of the comic's camera.</summary>
public sealed class ComicBackdrop : Component
{
    /// <summary>The comic's camera, which draws only on the screen.</summary>
    public required Camera Front { get; init; }

    /// <summary>The camera of the whole window, which draws only this sheet.</summary>
    public required Camera Behind { get; init; }

    public required SpriteRenderer Picture { get; init; }

    public required SpriteRenderer Sheet { get; init; }

    protected override void OnLateUpdate()
    {
        Behind.Enabled = Front.PictureAspect > Front.Aspect && Picture.Sprite is not null;
        if (!Behind.Enabled)
            return;
        var picture = Picture.Sprite!;
        if (Sheet.Sprite != picture)
            Sheet.Sprite = picture;
        Behind.OrthographicSize = Front.OrthographicSize;
        // Shows no more of the picture than the screen does, which a slide reveals slowly.
        var scale = Front.PictureAspect / Front.Aspect;
        Sheet.Transform.LocalScale = new(scale);
        var seen = Front.Transform.Position - Picture.Transform.Position;
        Sheet.Transform.LocalPosition = new(-seen.X * scale, -seen.Y * scale, Sheet.Transform.LocalPosition.Z);
    }
}
