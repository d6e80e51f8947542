/*
 * Sends a claim to the server when the signal for it is fired, and blocks input until the answer
 * comes. A successful answer adds the money to the wallet, reports it, and moves the monster's
 * claimed level up by one.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Character;

namespace MorvaneWorld.Player;

/// <summary>Requests the reward of a knowledge level, and grants it to the player.</summary>
public sealed class KnowledgeClaims
{
    private readonly IClientWorker clientWorker;
    private readonly BestiaryKnowledge bestiary;
    private readonly IPlayerWallet wallet;
    private readonly IIntStorage<Currency> currencies;
    private readonly SignalBus signalBus;

    public KnowledgeClaims(
        IClientWorker clientWorker, BestiaryKnowledge bestiary, IPlayerWallet wallet, IIntStorage<Currency> currencies, SignalBus signalBus)
    {
        this.clientWorker = clientWorker;
        this.bestiary = bestiary;
        this.wallet = wallet;
        this.currencies = currencies;
        this.signalBus = signalBus;
        signalBus.Subscribe<ClaimMonsterKnowledgeRewardSignal>(SendClaim);
        signalBus.Subscribe<MethodMessage<ClaimMonsterKnowledgeRewardResponse>>(OnAnswer);
    }

    private void SendClaim(ClaimMonsterKnowledgeRewardSignal claim)
    {
        // Blocks input so that the player cannot claim again while the request is under way.
        // OnAnswer releases it with the same owner.
        signalBus.SafeFire(new BlockInput(this));
        clientWorker.Send(new ClaimMonsterKnowledgeRewardRequest(claim.MonsterId));
    }

    private void OnAnswer(MethodMessage<ClaimMonsterKnowledgeRewardResponse> message)
    {
        var answer = message.Data;
        // Comes before the check for success, otherwise a refused claim would leave the input
        // blocked.
        signalBus.SafeFire(new UnblockInput(this));
        if (!answer.Success)
            return;
        // With an unknown currency, nothing is paid or reported, but the level below still counts
        // as claimed.
        if (currencies.TryGetValue(answer.RewardCurrencyTypeId, out var currency))
        {
            wallet.TryAddCurrency(currency, answer.Reward);
            signalBus.SafeFire(new EarnVirtualCurrencyAnalyticsEvent(new EarnVirtualCurrencyAnalyticsEventModel(
                Guid.NewGuid().ToString(), currency.Type.ToString(), answer.Reward,
                EarnVirtualCurrencyAnalyticsEventModel.EventSourceType.Bestiary)));
        }

        // Levels are claimed one after another: if 2 was the last, this claims 3. A monster
        // without knowledge is skipped.
        if (bestiary.GetKnowledge(answer.MonsterId) is { } knowledge)
            knowledge.ClaimTier(knowledge.LastClaimedKnowledgeLevel + 1);
    }
}
