using MorvaneWorld.Preview;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>
/// Detects clicks on views, icons and plates, and calls their <see cref="OnTriggered.Trigger"/>. Also tells the target that would get the
/// next click that the pointer is on it.
/// </summary>
public sealed class PoiPointer(IInputController input, ICameraSource cameras)
{
    private const float RayLength = 30_000;

    /// <summary>In metres, without the height.</summary>
    private const float SamePlaceDistance = 5;

    /// <summary>How much of a collider's width is surely filled by its figure or icon.</summary>
    private const float DrawnPart = 0.6f;

    /// <summary>Buildings and water triggers are on other layers, and do not block the ray.</summary>
    private const uint DefaultLayer = 1;

    /// <summary>In frames. Targets also move under a resting pointer.</summary>
    private const int HoverInterval = 4;

    private OnTriggered? objectUnderFocus;
    private OnTriggered? pointed;
    private Vector3 pressPosition;

    public void UpdateInputCheck()
    {
        if (Host.Current.Clock.FrameNumber % HoverInterval == 0)
            SetPointed(input.IsPointerOverUI() ? null : FindTarget(Host.Current.Input.PointerPosition));
        if (input.PointerPressed)
        {
            objectUnderFocus = FindTarget(new(input.PointerPosition.X, input.PointerPosition.Y));
            pressPosition = input.PointerPosition;
        }

        if (objectUnderFocus is not { } target)
            return;
        // A longer movement rotates the map.
        var isDragged = Vector3.Distance(input.PointerPosition, pressPosition) > PointerInput.ClickTolerance;
        var isLost = isDragged || target.IsDestroyed || input.PointerCanceled;
        if (isLost || (input.PointerHeldDown && !input.IsPointerOverObjectMAP(cameras, target.Object)
            && FindTarget(input.PointerPosition.AsVector2()) != target))
        {
            DropFocus();
        }
        else if (input.PointerReleased)
        {
            DropFocus();
            target.Trigger();
        }
    }

    /// <summary>Forgets the press and the marked target. Called while the map takes no clicks, such as during a preparation.</summary>
    public void Release()
    {
        DropFocus();
        SetPointed(null);
    }

    /// <summary>
    /// Chooses the target that is drawn on top. Colliders are wider than their figures, so near an edge the target with the nearest centre is
    /// chosen instead. A quest target wins against a monster that stands in the same place.
    /// </summary>
    public OnTriggered? FindTarget(Vector2 pointer)
    {
        var ray = cameras.CurrentCamera.ScreenToRay(pointer);
        var side = Vector3.Normalize(Vector3.Cross(ray.Direction, cameras.CurrentCamera.Transform.Up));
        var targets = Host.Current.Physics.RaycastAll(ray, RayLength, DefaultLayer).FindAll(hit => TriggerOf(hit.Collider) is not null);
        if (targets.Count == 0)
            return null;
        // On a round collider, the normal shows how far from its middle the ray meets it: 0 is the middle, 1 the edge.
        var top = targets.Where(hit => Math.Abs(Vector3.Dot(hit.Normal, side)) < DrawnPart).OrderByDescending(LayerOf)
            .Concat(targets.OrderByDescending(hit => Vector3.Dot(ray.Direction, Vector3.Normalize(hit.Collider.WorldCenter - ray.Origin))))
            .First();
        var chosen = top.Collider;
        // Icons are drawn over everything, also that of a distant figure over one beside the player, whose limbs stick out of its collider.
        if (!IsInRange(chosen))
        {
            chosen = Host.Current.Physics.FindAround(ray, DefaultLayer)
                .Where(near => DistanceOf(near) < top.Distance && IsInRange(near) && near.Object.IsHitBy(ray)).MinBy(DistanceOf) ?? chosen;
        }

        var quest = targets.FindIndex(hit => TriggerOf(hit.Collider)!.IsPreferred
            && Vector3.Distance(hit.Collider.WorldCenter.Flat(), chosen.WorldCenter.Flat()) < SamePlaceDistance);
        return TriggerOf(quest < 0 ? chosen : targets[quest].Collider);

        float DistanceOf(Collider figure) => Vector3.Distance(figure.WorldCenter, ray.Origin);
    }

    private static OnTriggered? TriggerOf(Collider collider) => collider.Object.GetComponent<OnTriggered>();

    private static bool IsInRange(Collider collider) => TriggerOf(collider)?.IsInRange() == true;

    /// <summary>Icons and plates are drawn over everything that is nearer, in the order of their queues.</summary>
    private static int LayerOf(RayHit hit) =>
        hit.Object.GetComponent<Renderer>()?.SharedMaterial is { DepthTest: false } material ? material.RenderQueue : 0;

    private void DropFocus() => objectUnderFocus = null;

    private void SetPointed(OnTriggered? target)
    {
        if (target == pointed)
            return;
        if (pointed is { IsDestroyed: false })
            pointed.PointedChanged?.Invoke(false);
        pointed = target;
        pointed?.PointedChanged?.Invoke(true);
    }
}
