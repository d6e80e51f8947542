using MorvaneWorld.Data;
using MorvaneWorld.Player;

namespace MorvaneWorld.Character;

/// <summary>The player's portrait in the frame of their rank.</summary>
public sealed class PlayerEmblem : Component
{
    [Inject] private IPlayerData playerData = null!;
    [Inject] private IPlayerInventory inventory = null!;
    private Head? head;

    public required Image HeadImage { get; init; }

    public required Image FrameImage { get; init; }

    public void Show(Sprite frame)
    {
        Release();
        FrameImage.Sprite = frame;
        head = inventory.SelectedHead;
        head?.LoadSprite(this, playerData.Gender, () => HeadImage.Sprite = head?.Image);
    }

    public void Release()
    {
        head?.UnloadSprite(this);
        head = null;
        HeadImage.Sprite = null;
    }

    protected override void OnDestroyed() => head?.UnloadSprite(this);
}
