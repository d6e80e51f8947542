/*
 * Lets callers ask for new daily contracts, a request that NoDailyContracts answers by doing
 * nothing.
 */
namespace MorvaneWorld.Story;

public interface IDailyContractsModule
{
    void RefreshDailyContracts();
}

public sealed class NoDailyContracts : IDailyContractsModule
{
    public void RefreshDailyContracts()
    {
    }
}
