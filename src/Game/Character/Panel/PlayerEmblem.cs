using MorvaneWorld.Player;

namespace MorvaneWorld.Character;

/// <summary>The player's portrait, optionally in the frame of their rank.</summary>
public sealed class PlayerEmblem : Component
{
    [Inject] private IPlayerData playerData = null!;
    [Inject] private IPlayerInventory inventory = null!;
    private Head? head;

    public required Image HeadImage { get; init; }

    public Image? FrameImage { get; init; }

    /// <summary>Loads the current face. Until then the image keeps its sprite.</summary>
    public void Show(Sprite? frame = null)
    {
        FrameImage?.Sprite = frame;
        var previous = head;
        head = inventory.SelectedHead;
        head?.LoadSprite(this, playerData.Gender, () => HeadImage.Sprite = head?.Image ?? HeadImage.Sprite);
        if (previous != head)
            previous?.UnloadSprite(this);
    }

    public void Release()
    {
        head?.UnloadSprite(this);
        head = null;
        HeadImage.Sprite = null;
    }

    protected override void OnDestroyed() => head?.UnloadSprite(this);
}
