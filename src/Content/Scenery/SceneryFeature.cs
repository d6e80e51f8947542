namespace MorvaneWorld.Content.Scenery;

/// <summary>Places, herbs and props.</summary>
public sealed class SceneryFeature : Feature
{
    public override void Assets(AssetTable table) => SceneryAssets.AddTo(table);
}
