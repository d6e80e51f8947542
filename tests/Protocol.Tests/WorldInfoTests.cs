/*
 * Signs one challenge with two newly generated private keys and expects two different world ids.
 */
namespace MorvaneWorld.Tests.Protocol;

public class WorldInfoTests
{
    [Fact]
    public void New_keys_prove_different_worlds() => Assert.Equal(2, Enumerable.Range(0, 2).Select(_ =>
    {
        var challenge = WorldInfo.NewChallenge();
        return WorldInfo.Sign(WorldInfo.NewPrivateKey(), challenge, 0, 0).IdFor(challenge);
    }).Distinct().Count());
}
