using MorvaneWorld.Character;
using MorvaneWorld.Enviro;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>An arrow at the edge of the screen that points to a quest plate, with the distance.</summary>
public sealed class SensesTargetIndicator : TargetIndicator
{
    /// <summary>Distance from the upper edge, in UI units, within which the label is placed below the arrow.</summary>
    private const float TextSwapSideThreshold = 150;

    /// <summary>Share of the screen's height, from below, in which buttons cover the map.</summary>
    private const float CoveredHeight = 0.17f;

    [Inject] private PlayerModule player = null!;
    [Inject] private CameraModule cameras = null!;
    private Vector2 originalPosition;
    private int shownMetres = -1;

    public required Label Text { get; init; }

    public static string FormatDistance(int metres) => metres <= 10_000 ? $"{metres}m" : ">10km";

    private void Construct()
    {
        Camera = cameras.CurrentCamera;
        originalPosition = Text.Rect.AnchoredPosition;
    }

    /// <summary>No arrow is shown for plates that were returned to the pool.</summary>
    protected override bool IsOnScreen(Transform target) =>
        cameras.CameraTransitionActive || !target.Object.ActiveInHierarchy
        || (base.IsOnScreen(target) && Camera!.WorldToViewport(target.Position).Y > CoveredHeight);

    protected override void OnSetToTarget()
    {
        var metres = (int)MathF.Round(Vector3.Distance(player.Transform.Position, Target!.Position));
        if (metres != shownMetres)
            Text.Text = FormatDistance(shownMetres = metres);
        var isAtTop = this.Rect.ParentRect!.Height / 2 - this.Rect.AnchoredPosition.Y < TextSwapSideThreshold;
        Text.Rect.AnchoredPosition = isAtTop ? -originalPosition : originalPosition;
    }
}
