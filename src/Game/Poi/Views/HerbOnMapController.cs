/*
 * Shows a herb with the model that the catalogue names for its type, and passes clicks in range to
 * HerbGathering, which outlives this view.
 */
namespace MorvaneWorld.Poi;

public sealed class HerbOnMapController(HerbInstance instance, PoiViewContext context, IIntStorage<Herb> catalogue, HerbGathering gathering)
    : PoiOnMapController(instance, context)
{
    /// <summary>
    /// A type that the catalogue lacks gives an empty path instead of an exception.
    /// </summary>
    public override string DefaultViewPath =>
        catalogue.TryGetValue(PoiInstance.Type, out var herb) ? AssetsPaths.GetPathForHerbPrefab(herb.Slug) : "";

    protected override float HideDistance => Settings.HerbHideDistance;

    protected override POIType Kind => POIType.Herb;

    protected override void OnInitializeView() => Place(PoiInstance.Position + Settings.PositionOffset, Settings.HerbsOnMapScaleFactor);

    protected override void OnClicked() => gathering.Start((HerbInstance)PoiInstance, Transform);
}
