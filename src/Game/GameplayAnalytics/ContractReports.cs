/*
 * Turns contract signals into analytics events once Initialize has subscribed to them. Finished
 * and unclaimed daily contracts and season steps go through On, which puts a guid before the
 * parameters that Describe builds from contract and reward. The two events for a whole season
 * carry only its id and go straight to the sender.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Contracts;
using Parameter = (string Key, object? Value);

namespace MorvaneWorld.GameplayAnalytics;

/// <summary>The events of daily contracts and season tasks.</summary>
public sealed class ContractReports(EventSender sender, IIntStorage<Item> items, SignalBus signalBus) : IInitializable
{
    public void Initialize()
    {
        // Daily events name the quest id "contract_id" and season steps name it "id", so the key
        // is passed in.
        On<DailyContractDoneAnalyticsEvent>(EventNames.DailyContractDone, e => Describe(e.Contract, "contract_id"));
        On<DailyContractDoneNotClaimedAnalyticsEvent>(EventNames.DailyContractDoneNotClaimed, e => Describe(e.Contract, "contract_id"));
        On<SeasonContractStepAnalyticsEvent>(EventNames.SeasonContractStep, e => Describe(e.Contract, "id"));
        On<SeasonContractStepNotClaimedAnalyticsEvent>(EventNames.SeasonContractStepNotClaimed, e =>
            [.. Describe(e.Contract, "id"), ("week_id", e.WeekId)]);
        signalBus.Subscribe<SeasonContractDoneAnalyticsEvent>(e => sender.SendEvent(EventNames.SeasonContractDone, ("id", e.Id)));
        signalBus.Subscribe<SeasonContractDoneNotClaimedAnalyticsEvent>(e =>
            sender.SendEvent(EventNames.SeasonContractDoneNotClaimed, ("id", e.Id)));
    }

    /// <summary>All events of one name share a "guid" until the game restarts.</summary>
    private void On<TSignal>(string name, Func<TSignal, Parameter[]> parameters)
    {
        // Created outside the handler: inside it, each event would get its own guid.
        var guid = Guid.NewGuid().ToString();
        signalBus.Subscribe<TSignal>(signal => sender.SendEvent(name, [("guid", guid), .. parameters(signal)]));
    }

    private Parameter[] Describe(QuestProgress contract, string idKey)
    {
        var reward = contract.DailyQuestReward;
        // A currency's id is a CurrencyType value, so the member's name is sent, such as
        // SoftCurrency. Other rewards send the item's slug, or an empty text if the id is unknown.
        var itemName = reward.ItemTypeId == ItemTypeIds.Currencies
            ? ((CurrencyType)reward.ItemId).ToString()
            : items.TryGetValue(reward.ItemId, out var item) ? item.Slug : "";
        return [("item_name", itemName), (idKey, contract.QuestId), ("reward_amount", reward.Amount)];
    }
}
