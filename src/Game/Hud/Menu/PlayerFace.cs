using MorvaneWorld.Data;
using MorvaneWorld.Player;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Hud;

/// <summary>Shows the player's own face whenever its object is activated. Until it has loaded the image keeps its sprite.</summary>
public sealed class PlayerFace : Component
{
    [Inject] private IPlayerData player = null!;
    [Inject] private IPlayerInventory inventory = null!;
    private Head? head;

    public required Image Image { get; init; }

    protected override void OnEnabled()
    {
        var previous = head;
        head = inventory.SelectedHead;
        head?.LoadSprite(this, player.Gender, () => Image.Sprite = head?.Image ?? Image.Sprite);
        if (previous != head)
            previous?.UnloadSprite(this);
    }

    protected override void OnDestroyed() => head?.UnloadSprite(this);
}
