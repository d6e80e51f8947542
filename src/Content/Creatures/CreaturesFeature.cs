namespace MorvaneWorld.Content.Creatures;

/// <summary>The models of monsters and animals.</summary>
public sealed class CreaturesFeature : Feature
{
    public override void Assets(AssetTable table) => CreatureAssets.AddTo(table);
}
