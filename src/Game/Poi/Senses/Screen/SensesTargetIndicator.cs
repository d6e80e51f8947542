using MorvaneWorld.Character;
using MorvaneWorld.Enviro;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>The arrow at the screen's edge towards a quest plate, with the distance to it.</summary>
public sealed class SensesTargetIndicator : TargetIndicator
{
    /// <summary>UI units below the upper edge within which the label moves under the arrow.</summary>
    private const float TextSwapSideThreshold = 150;

    private PlayerModule player = null!;
    private CameraModule cameras = null!;
    private Vector2 originalPosition;
    private int shownMetres = -1;

    public required Label Text { get; init; }

    public static string FormatDistance(int metres) => metres <= 10_000 ? $"{metres}m" : ">10km";

    private void Construct(PlayerModule player, CameraModule cameras) =>
        (this.player, this.cameras, Camera, originalPosition) = (player, cameras, cameras.CurrentCamera, Text.Rect.AnchoredPosition);

    /// <summary>A plate that went back to its pool needs no arrow either.</summary>
    protected override bool IsOnScreen(Transform target) =>
        cameras.CameraTransitionActive || !target.Object.ActiveInHierarchy || base.IsOnScreen(target);

    protected override void OnSetToTarget()
    {
        var metres = (int)MathF.Round(Vector3.Distance(player.Transform.Position, Target!.Position));
        if (metres != shownMetres)
            Text.Text = FormatDistance(shownMetres = metres);
        var isAtTop = this.Rect.ParentRect!.Height / 2 - this.Rect.AnchoredPosition.Y < TextSwapSideThreshold;
        Text.Rect.AnchoredPosition = isAtTop ? -originalPosition : originalPosition;
    }
}
