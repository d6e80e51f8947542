using MorvaneWorld.Protocol;

namespace MorvaneWorld.Tests.Protocol;

public class WorldInfoTests
{
    /// <summary>Several keys, because some contain a number with a leading zero byte.</summary>
    [Fact]
    public void New_keys_prove_different_worlds() => Assert.Equal(24, Enumerable.Range(0, 24).Select(_ =>
    {
        var challenge = WorldInfo.NewChallenge();
        return WorldInfo.Sign(WorldInfo.NewPrivateKey(), challenge, 0, 0).IdFor(challenge);
    }).Distinct().Count());
}
