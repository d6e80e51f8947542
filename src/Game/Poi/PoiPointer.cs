using MorvaneWorld.Core;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>Detects clicks on views, icons and plates, and calls their <see cref="OnTriggered.Trigger"/>.</summary>
public sealed class PoiPointer(IInputController input, ICameraSource cameras)
{
    /// <summary>In UI units. A longer movement is a drag that rotates the map.</summary>
    private const float PoiInputTolerance = 30;

    private const float RayLength = 30_000;

    /// <summary>In metres, without the height.</summary>
    private const float SamePlaceDistance = 5;

    /// <summary>Buildings and water triggers are on other layers, and do not block the ray.</summary>
    private const uint DefaultLayer = 1;

    private OnTriggered? objectUnderFocus;
    private Vector3 pressPosition;

    public void UpdateInputCheck()
    {
        if (input.PointerPressed)
        {
            objectUnderFocus = FindTarget();
            pressPosition = input.PointerPosition;
        }

        if (objectUnderFocus is not { } target)
            return;
        var isDragged = Vector3.Distance(input.PointerPosition, pressPosition) > PoiInputTolerance * Host.Current.Ui.UnitSize;
        if (isDragged || target.IsDestroyed || (input.PointerHeldDown && !input.IsPointerOverObjectMAP(cameras, target.Object)))
        {
            DropFocus();
        }
        else if (input.PointerReleased)
        {
            DropFocus();
            target.Trigger();
        }
    }

    public void DropFocus() => objectUnderFocus = null;

    /// <summary>
    /// Chooses the overlapping target whose centre is nearest to the pointer, so that a large monster does not cover a herb. A quest target
    /// wins against a monster that stands in the same place.
    /// </summary>
    private OnTriggered? FindTarget()
    {
        var ray = cameras.CurrentCamera.ScreenToRay(new Vector2(input.PointerPosition.X, input.PointerPosition.Y));
        var targets = Host.Current.Physics.RaycastAll(ray, RayLength, DefaultLayer)
            .OrderByDescending(hit => Vector3.Dot(ray.Direction, Vector3.Normalize(hit.Collider.WorldCenter - ray.Origin)))
            .Select(hit => (Trigger: hit.Object.GetComponent<OnTriggered>(), Place: hit.Collider.WorldCenter with { Y = 0 }))
            .Where(target => target.Trigger is not null)
            .ToList();
        var quest = targets.Find(target => target.Trigger!.IsPreferred && Vector3.Distance(target.Place, targets[0].Place) < SamePlaceDistance);
        return quest.Trigger ?? targets.FirstOrDefault().Trigger;
    }
}
