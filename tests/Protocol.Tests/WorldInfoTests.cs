using MorvaneWorld.Protocol;

namespace MorvaneWorld.Tests.Protocol;

public class WorldInfoTests
{
    /// <summary>Many keys, because about one in a hundred contains a number with a leading zero byte.</summary>
    [Fact]
    public void New_keys_prove_different_worlds() => Assert.Equal(400, Enumerable.Range(0, 400).Select(_ =>
    {
        var challenge = WorldInfo.NewChallenge();
        return WorldInfo.Sign(WorldInfo.NewPrivateKey(), challenge, 0, 0).IdFor(challenge);
    }).Distinct().Count());
}
