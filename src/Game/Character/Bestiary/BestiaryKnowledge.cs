/*
 * Stores one MonsterKnowledge per monster id and turns its changes into events, notification
 * marks, head-up messages and analytics. Entries come from the server through FillInitialData or
 * from play through AddKnowledge, and both pass through Store, which subscribes to the entry's own
 * events. From then on the entry drives the rest: a new state, a claimable tier or a claimed tier
 * calls back into this class.
 */
using System.Globalization;
using MorvaneWorld.Analytics;
using Monster = MorvaneWorld.Data.Monster;

namespace MorvaneWorld.Character;

/// <summary>The player's knowledge of each monster type, and the notifications when it grows.</summary>
public sealed class BestiaryKnowledge(IIntStorage<Monster> monsters, SignalBus signalBus)
{
    /// <summary>
    /// The start of the path under which marks are registered. The slug of the monster's rarity is
    /// appended to it.
    /// </summary>
    public static readonly IReadOnlyList<string> CONTAINER_IDS = ["Main", "Bestiary"];

    private readonly Dictionary<int, MonsterKnowledge> knowledge = [];

    /// <summary>The player has met a new monster type, or its number of kills has changed.</summary>
    public event Action<MonsterKnowledge>? Updated;

    public event Action<MonsterKnowledge>? Claimed;

    /// <summary>Returns the signal that removes a monster's unread mark.</summary>
    public static UnregisterUnreadNotificationEvent<string> MarkRead(Monster monster) =>
        new([.. CONTAINER_IDS, monster.RaritySettings.Slug], monster.Slug);

    /// <summary>
    /// Null means that the player has not met the monster.
    /// </summary>
    public MonsterKnowledge? GetKnowledge(int id) => knowledge.GetValueOrDefault(id);

    public MonsterKnowledge? GetKnowledge(Monster monster) => GetKnowledge(monster.Id);

    public int GetAllKilledMonstersSum() => knowledge.Values.Sum(known => known.Kills);

    /// <summary>Applies the server's data. Monsters that are no longer in the catalogue are ignored.</summary>
    public void FillInitialData(GetKilledMonstersResponse response)
    {
        foreach (var (id, kills) in response.KilledMonsters)
        {
            // An entry that already exists takes over only the kills; the claimed tiers of the
            // response are used just for new entries. Neither case raises Updated.
            if (knowledge.TryGetValue(id, out var known))
                known.Update(kills);
            else if (monsters.TryGetValue(id, out var monster))
                Store(new MonsterKnowledge(kills, response.ClaimedMonsterKnowledgeTiers.GetValueOrDefault(id), monster, unlocked: true));
        }
    }

    /// <summary>Adds kills. With 0 kills the player has only met the monster.</summary>
    public void AddKnowledge(Monster monster, int kills, bool sendHeadUpNotifications)
    {
        // A first meeting raises Updated even with 0 kills. With 3 kills on a new monster it is
        // raised twice, once for the meeting and once after the kills are added.
        if (GetKnowledge(monster) is not { } known)
        {
            known = new MonsterKnowledge(monster);
            Store(known);
            // Called by hand, because the entry got its first state in its constructor, before
            // Store subscribed to it.
            if (sendHeadUpNotifications)
                OnStateUpdated(known);
            else
                MarkUnread(known);
            Updated?.Invoke(known);
            signalBus.SafeFire(new CharacterInfoAnalyticsEvent());
        }

        if (kills == 0)
            return;
        known.Add(kills);
        Updated?.Invoke(known);
    }

    /// <summary>
    /// MarkRead builds the same path by itself. The two must stay equal, or a mark would be removed
    /// under a different path than it was registered.
    /// </summary>
    private static string[] PathOf(MonsterKnowledge known) => [.. CONTAINER_IDS, known.Monster.RaritySettings.Slug];

    /// <summary>
    /// The id must not be stored yet, since Add throws on a duplicate. Both callers look it up
    /// first.
    /// </summary>
    private void Store(MonsterKnowledge known)
    {
        knowledge.Add(known.Monster.Id, known);
        known.KnowledgeStateUpdated += OnStateUpdated;
        known.TierClaimable += MarkClaimable;
        known.TierClaimed += OnTierClaimed;
        // A tier that was claimable before the subscription above raised no event here, so it is
        // checked once.
        MarkClaimable(known);
    }

    /// <summary>
    /// Only Started and Unlocked show a message, but every state change marks the monster unread.
    /// Started also reports a trophy.
    /// </summary>
    private void OnStateUpdated(MonsterKnowledge known)
    {
        if (known.KnowledgeState == MonsterKnowledge.State.Started)
            Notify(known, "NOTIFICATIONS/BEASTARY_MONSTER_FULL_UNLOCKED", NotificationProperties.Overriding);
        else if (known.KnowledgeState == MonsterKnowledge.State.Unlocked)
            Notify(known, "NOTIFICATIONS/BEASTARY_MONSTER_DISCOVERED", NotificationProperties.Overridable);
        MarkUnread(known);
        if (known.KnowledgeState == MonsterKnowledge.State.Started)
            ReportTrophy(known);
    }

    private void OnTierClaimed(MonsterKnowledge known)
    {
        // The claim mark stays while another tier can be claimed. With two claimable tiers, the
        // first claim keeps it and the second removes it.
        if (!known.CanClaim)
            signalBus.SafeFire(new UnregisterClaimNotificationEvent<string>(PathOf(known), known.Monster.Slug));
        Claimed?.Invoke(known);
        ReportTrophy(known);
    }

    private void MarkUnread(MonsterKnowledge known) =>
        signalBus.SafeFire(new RegisterUnreadNotificationEvent<string>(PathOf(known), known.Monster.Slug));

    private void MarkClaimable(MonsterKnowledge known)
    {
        if (known.CanClaim)
            signalBus.SafeFire(new RegisterClaimNotificationEvent<string>(PathOf(known), known.Monster.Slug));
    }

    private void ReportTrophy(MonsterKnowledge known) => signalBus.SafeFire(
        new TrophyUnlockedAnalyticsEvent(known.Monster.Slug, known.Monster.Rarity, known.CurrentKnowledgeLevel));

    /// <summary>
    /// The lambdas capture the entry, so IsStillTrue sees its trophy window state at the time of
    /// the check, not of the message.
    /// </summary>
    private void Notify(MonsterKnowledge known, string term, NotificationProperties properties) => signalBus.SafeFire(new ShowNotification(
        new HeadsUpNotificationData(LocalizationHelper.ReplaceTag(Texts.Translate(term), 0, known.Monster.Name))
        {
            Type = NotificationType.Bestiary,
            Owner = GUIPanelIdentifier.Bestiary,
            Property = properties,
            IsStillTrue = () => !known.HasTrophyWindow,
            OptionalPropertyKey = known.Monster.Id.ToString(CultureInfo.InvariantCulture),
            ClickedAction = () =>
            {
                signalBus.SafeFire(new CloseAllWindows());
                // The monster selects the tab as its rarity minus 1, so rarity 3 opens tab 2.
                signalBus.SafeFire(new OpenPanelSignal(GUIPanelIdentifier.Bestiary, new BestiaryPanelData(known.Monster)));
            },
        }));
}
