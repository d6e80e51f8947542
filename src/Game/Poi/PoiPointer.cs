using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>
/// Detects clicks on views, icons and plates, and calls their <see cref="OnTriggered.Trigger"/>. Also tells the target that would get the
/// next click that the pointer is on it.
/// </summary>
public sealed class PoiPointer(IInputController input, ICameraSource cameras)
{
    /// <summary>In UI units. A longer movement is a drag that rotates the map.</summary>
    private const float PoiInputTolerance = 30;

    private const float RayLength = 30_000;

    /// <summary>In metres, without the height.</summary>
    private const float SamePlaceDistance = 5;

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
        var isDragged = Vector3.Distance(input.PointerPosition, pressPosition) > PoiInputTolerance * Host.Current.Ui.UnitSize;
        var isLost = isDragged || target.IsDestroyed || input.PointerCanceled;
        if (isLost || (input.PointerHeldDown && !input.IsPointerOverObjectMAP(cameras, target.Object)))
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
    /// Chooses the overlapping target whose centre is nearest to the pointer, so that a large monster does not cover a herb. A quest target
    /// wins against a monster that stands in the same place.
    /// </summary>
    public OnTriggered? FindTarget(Vector2 pointer)
    {
        var ray = cameras.CurrentCamera.ScreenToRay(pointer);
        var targets = Host.Current.Physics.RaycastAll(ray, RayLength, DefaultLayer)
            .OrderByDescending(hit => Vector3.Dot(ray.Direction, Vector3.Normalize(hit.Collider.WorldCenter - ray.Origin)))
            .Select(hit => (Trigger: hit.Object.GetComponent<OnTriggered>(), Place: hit.Collider.WorldCenter with { Y = 0 }))
            .Where(target => target.Trigger is not null)
            .ToList();
        var quest = targets.Find(target => target.Trigger!.IsPreferred && Vector3.Distance(target.Place, targets[0].Place) < SamePlaceDistance);
        return quest.Trigger ?? targets.FirstOrDefault().Trigger;
    }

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
