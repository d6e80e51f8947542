/*
 * Takes the server's answer to a finished quest step and brings the player's state and the story
 * in line with it. Apply runs the stages in a fixed order: equipment, facts, experience and
 * currencies, then the notes on items, inventory synchronization, kills and quest progress. The
 * lists of new equipment and items that the early stages return feed the windows and notifications
 * of AdvanceQuest. Unread marks depend on the amounts owned before the reward, so they are set
 * before the inventory changes.
 */
using MorvaneWorld.Analytics;
using MorvaneWorld.Journal;
using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.Graphs;

/// <summary>Applies the server's response to the end of a quest step: facts, rewards and quest progress.</summary>
public sealed class QuestRewards(
    RewardGiver giver, Catalogues catalogues, IPlayerInventory inventory, IFactDatabaseModule facts, IStoryModule story, SignalBus signalBus)
{
    /// <summary>A rejection changes nothing.</summary>
    public void Apply(EncounterContext context, EndBGRequest request, EndBehaviourGraphResponse response)
    {
        if (!response.Success)
            return;
        var armors = AddEquipment(ItemTypeIds.Armors, response.Armors);
        var swords = AddEquipment(ItemTypeIds.Swords, response.Swords);
        // Must follow the equipment: the fact that ends the tutorial shows a sword that this step may have granted.
        facts.ApplyFacts(request.Facts);
        giver.AddExperience(response.Exp);
        foreach (var (id, amount) in response.Currencies)
            giver.AddCurrency(id, amount, EarnVirtualCurrencyAnalyticsEventModel.EventSourceType.Quest);
        // Must run before the synchronization, since an item is marked unread only while the
        // player owns none of it.
        var items = NoteItems(response);
        // Loads the items, including packs and scrolls, which the response does not contain.
        inventory.RequestInventorySynchronization();
        AddKills(response.BestiaryEntries);
        AdvanceQuest(context, request.OutputName, response, items, armors, swords);
        story.HandleEndBehaviourGraphResponse(response);
    }

    /// <returns>The pieces that the player did not own before.</returns>
    private List<int> AddEquipment(ItemTypeIds kind, IEnumerable<int> ids)
    {
        var added = new List<int>();
        foreach (var id in ids)
        {
            // Marked before TryAddItem, which would raise the amount above 0. An id that the
            // catalogue lacks is not marked, but is still passed on to the inventory.
            if (giver.Find(kind, id) is { } item)
                giver.TrySendUnreadNotification(item);
            // A refused piece is explained to the player and left out of the result. For ids 4 and
            // 7 with 7 already owned, the result holds only 4.
            if (inventory.TryAddItem(kind, id, 1, out _))
                added.Add(id);
            else
                inventory.ExplainOwned(kind, id, signalBus);
        }

        return added;
    }

    /// <summary>
    /// Marks the granted items as unread and collects their amounts for display, but adds nothing
    /// to the inventory. The key includes the kind, so a bomb and an oil with the same id stay
    /// separate entries.
    /// </summary>
    private Dictionary<(ItemTypeIds Kind, int Id), int> NoteItems(EndBehaviourGraphResponse response)
    {
        (ItemTypeIds Kind, IReadOnlyDictionary<int, int> Amounts)[] kinds =
        [
            (ItemTypeIds.Bombs, response.Bombs),
            (ItemTypeIds.Lures, response.Lures),
            (ItemTypeIds.Oils, response.Oils),
            (ItemTypeIds.Potions, response.Potions),
            (ItemTypeIds.Ingredients, response.Ingredients),
            (ItemTypeIds.SensesPotions, response.SensesPotions),
        ];
        var items = new Dictionary<(ItemTypeIds Kind, int Id), int>();
        foreach (var (kind, amounts) in kinds)
        {
            foreach (var (id, amount) in amounts)
            {
                // Keeps unknown items out of the result. AnnouncePayment relies on this when it
                // reads the name of each item without a null check.
                if (giver.Find(kind, id) is not { } item)
                    continue;
                items[(kind, id)] = amount;
                giver.TrySendUnreadNotification(item);
            }
        }

        return items;
    }

    /// <summary>
    /// Records kills and shows a trophy for each first kill. If monsters A and C are new with 2 and
    /// 1 kills, and B has 0, then A's trophy has sound and priority TrophyOnly, C's is silent with
    /// TrophyOnly + 1, and B only gains knowledge.
    /// </summary>
    private void AddKills(IReadOnlyDictionary<int, int> bestiaryEntries)
    {
        var trophies = 0;
        foreach (var (id, kills) in bestiaryEntries)
        {
            if (!catalogues.Monsters.TryGetValue(id, out var monster))
                continue;
            // An entry with 0 kills passes on knowledge without a kill, so it must not show a
            // trophy. The check precedes AddKills, which would change its outcome.
            var isFirstKill = kills > 0 && giver.WasNeverKilled(monster);
            giver.AddKills(monster, kills, hasTrophyWindow: isFirstKill);
            // Arguments are evaluated from left to right, so the sound check sees the count before
            // it is incremented.
            if (isFirstKill)
                giver.ShowTrophy(monster, playSfx: trophies == 0, WindowsPriorities.TrophyOnly + trophies++);
            giver.MarkUnread(monster);
        }
    }

    /// <summary>
    /// Finds the exit by its name among the outputs of the quest node. An end point finishes the
    /// quest and opens the reward window, while another exit keeps the quest running and only sends
    /// a notification. If the node or exit is not found, this is logged and the quest does not
    /// advance, but the rewards already granted remain.
    /// </summary>
    private void AdvanceQuest(
        EncounterContext context,
        string exitName,
        EndBehaviourGraphResponse response,
        Dictionary<(ItemTypeIds Kind, int Id), int> items,
        IReadOnlyList<int> armors,
        IReadOnlyList<int> swords)
    {
        // A step that belongs to no quest has nothing to advance, which is not logged.
        if (!story.TryGetQuestIdByQuestNodeId(context.QuestNodeId, out var questId))
            return;
        if (!story.TryGetQuestNodeByQuestNodeId(context.QuestNodeId, out var node))
        {
            signalBus.SafeFire(new LogSignal($"Cannot find quest node for {context.QuestNodeId}!"));
        }
        else if (node.Outputs.FirstOrDefault(output => output.Name == exitName) is not { } exit)
        {
            signalBus.SafeFire(new LogSignal(
                $"Somehow you managed to exit quest with id: {questId} from questNode {node.Id} by nonexistent quest end name: {exitName}"));
        }
        else if (exit.IsEndPoint)
        {
            story.FinishQuest(questId);
            signalBus.SafeFire(new QuestCompletedSignal(node.Quest));
            var completed = new QuestCompletedData(
                node.Quest.Name, node.Quest.JournalLog, response.Exp, response.Currencies, items, armors, swords);
            signalBus.SafeFire(new ShowWindow(completed, hideCurrentWindow: true));
        }
        else
        {
            // The first step to be completed starts the quest. Later steps find it in the list and
            // do not add it again.
            if (!story.StartedQuestIdList.Contains(questId))
                story.AddStartedQuest(questId, context.QuestNodeInstanceId);
            AnnouncePayment(response, items);
        }
    }

    /// <summary>Steps in the middle of a quest have no reward window.</summary>
    private void AnnouncePayment(EndBehaviourGraphResponse response, Dictionary<(ItemTypeIds Kind, int Id), int> items)
    {
        // Gives 0 if the response has no soft currency. Other currencies are granted too, but not
        // named in this text.
        var gold = response.Currencies.GetValueOrDefault((int)CurrencyType.SoftCurrency);
        var parts = new List<string>();
        if (response.Exp > 0)
            parts.Add($"{Texts.Number(response.Exp)} {Texts.Translate("COMMON/XP")}");
        parts.AddRange(items.Select(item => $"<b>{giver.Find(item.Key.Kind, item.Key.Id)!.Name}</b> x {item.Value}"));
        // Last, because a comma would stand off from its icon.
        if (gold > 0)
            parts.Add($"{Texts.Number(gold)} {InlineIconTags.SOFT_CURRENCY_TAG}");
        // With 50 experience, 2 units of one item and 100 gold, the parts are joined in that order
        // with commas. A step that paid none of these sends no notification.
        if (parts.Count > 0)
        {
            var text = LocalizationHelper.ReplaceTag(Texts.Translate("NOTIFICATIONS/QUEST_STEP_PAID"), 0, string.Join(", ", parts));
            signalBus.SafeFire(new ShowNotification(new HeadsUpNotificationData(text) { Type = NotificationType.Diary }));
        }
    }
}
