/*
 * Lets callers ask for the rewards after the tutorial; NoRewards shows none.
 */
namespace MorvaneWorld.Player;

public interface IRewardsModule
{
    void ShowRewardsAfterTutorial();
}

public sealed class NoRewards : IRewardsModule
{
    public void ShowRewardsAfterTutorial()
    {
    }
}
