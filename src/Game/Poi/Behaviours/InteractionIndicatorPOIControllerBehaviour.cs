/*
 * Borrows an indicator from the pool while the controller is both visible and in range, and gives
 * it back otherwise. Do only subscribes; each state change then leads to Refresh.
 */
namespace MorvaneWorld.Poi;

/// <summary>Shows an <see cref="InteractionIndicator"/> below the view while it is in range.</summary>
/// <param name="color">Returns its current colour.</param>
public sealed class InteractionIndicatorPOIControllerBehaviour(
    ObjectPool<InteractionIndicator, IndicatorSize> pool, IndicatorSize size, Func<Color> color) : IPOIControllerBehaviour
{
    private PoiOnMapController? controller;
    private InteractionIndicator? indicator;

    public POIInvokeTime InvokeTime => POIInvokeTime.OnViewCreated;

    public bool Do(PoiOnMapController controller)
    {
        // Do runs again for each new view, and a second subscription would call Refresh twice.
        if (this.controller is null)
            (this.controller = controller).StateChanged += Refresh;
        return true;
    }

    public void Cleanup()
    {
        controller?.StateChanged -= Refresh;
        Release();
    }

    private void Refresh()
    {
        if (controller is not { IsVisible: true, IsInRange: true })
        {
            Release();
            return;
        }

        indicator ??= pool.Spawn(size, controller.Transform);
        indicator.SetColor(color);
    }

    private void Release()
    {
        // The indicator is attached to the controller's transform, so after the controller's
        // destruction it is only forgotten, not returned.
        if (indicator is not null && controller is { IsDestroyed: false })
            pool.Despawn(indicator);
        indicator = null;
    }
}
