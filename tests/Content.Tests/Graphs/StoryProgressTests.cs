/*
 * Checks that each step in StoryProgress has a behaviour graph among the assets and a key in
 * ProgressionEventKey.All, because the steps are tied to their graphs by name alone.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Content;
using MorvaneWorld.Content.Story;

namespace MorvaneWorld.Tests.Content.Graphs;

public sealed class StoryProgressTests
{
    [Fact]
    public void Every_reported_step_exists_and_has_a_known_key()
    {
        var assets = Feature.AllAssets();
        Assert.All(StoryProgress.Keys, step =>
        {
            Assert.Contains(step.Value, ProgressionEventKey.All);
            Assert.True(assets.Addresses.Contains(AssetsPaths.GetBehaviourGraphPath(step.Key)), step.Key);
        });
    }
}
