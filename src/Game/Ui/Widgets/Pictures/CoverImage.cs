namespace MorvaneWorld.Ui;

/// <summary>Scales the image beside it to cover its parent, keeping the aspect ratio.</summary>
public sealed class CoverImage : Component
{
    private (Sprite? Sprite, Vector2 Room) last;

    protected override void OnLateUpdate()
    {
        if (GetComponent<Image>() is not { Sprite: { Size: { X: > 0f, Y: > 0f } size } sprite } image)
            return;
        var room = this.Rect.ParentRect?.Size ?? size;
        if (last == (sprite, room))
            return;
        last = (sprite, room);
        image.Rect.Size = size * Math.Max(room.X / size.X, room.Y / size.Y);
    }
}
