namespace MorvaneWorld.Content.Rewards;

/// <summary>The windows for level-ups, achievements, claimed items and letters.</summary>
public sealed class RewardsFeature : Feature
{
    public override IEnumerable<WindowKind> Windows => RewardWindows.All;

    public override void Assets(AssetTable table) => RewardWindows.AddTo(table);
}
