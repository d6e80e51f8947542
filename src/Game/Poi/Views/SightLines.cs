/*
 * Views register and withdraw through SetClear, and Tick spreads the registered ones over a fixed
 * set of slots. Each slot fades its weight between 0 and 1 and writes position, radius and weight
 * to its own global shader property. A slot changes its view only at weight 0, so further views
 * wait in order of registration until one has faded out.
 */
namespace MorvaneWorld.Poi;

/// <summary>Passes the positions of up to six views in range to the map's shaders, which lower houses and trees in front of them.</summary>
public sealed class SightLines : ITickable
{
    private const float FadeSeconds = 0.5f;

    private readonly List<PoiOnMapController> wanted = [];
    private readonly Slot[] slots = [.. Enumerable.Range(0, 6).Select(i => new Slot(ShaderProperty.Id($"_Sight{i}")))];

    public void SetClear(PoiOnMapController view, bool isWanted)
    {
        if (!isWanted)
            wanted.Remove(view);
        else if (!wanted.Contains(view))
            wanted.Add(view);
    }

    public void Tick()
    {
        var step = Host.Current.Clock.FrameTime / FadeSeconds;
        foreach (var slot in slots)
        {
            if (slot.Weight == 0)
                slot.View = FindUnserved();
            var isWanted = slot.View is { } view && wanted.Contains(view);
            // The last target is kept during the fade-out, so the cleared area does not jump when
            // the view is withdrawn.
            if (isWanted)
                slot.Target = slot.View!.Transform.Position with { Y = slot.View.ColliderSize };
            // With a frame time of 0.1 s the step is 0.2, so a full fade takes five ticks. Raising
            // the weight here also marks the view as served before the next slot searches.
            slot.Weight = Math.Clamp(slot.Weight + (isWanted ? step : -step), 0, 1);
            Host.Current.RenderScene.Globals.Set(slot.Property, new Vector4(slot.Target, slot.Weight));
        }
    }

    private PoiOnMapController? FindUnserved()
    {
        foreach (var view in wanted)
        {
            if (!IsServed(view))
                return view;
        }

        return null;
    }

    /// <summary>
    /// A slot at weight 0 may still hold its former view, which does not count as served.
    /// </summary>
    private bool IsServed(PoiOnMapController view)
    {
        foreach (var slot in slots)
        {
            if (slot.View == view && slot.Weight > 0)
                return true;
        }

        return false;
    }

    private sealed class Slot(int property)
    {
        public int Property => property;

        public PoiOnMapController? View { get; set; }

        /// <summary>X and z: position; y: radius.</summary>
        public Vector3 Target { get; set; }

        public float Weight { get; set; }
    }
}
