/*
 * Defines the tags that make up badge paths, and ready-made paths for features and views. A path
 * leads from the root of a badge tree down to one branch, and a branch counts its own visible
 * items and those of the branches below. The order and the shared beginnings of the paths
 * therefore decide which counters include which badges.
 */
namespace MorvaneWorld.Ui;

/// <summary>Names and paths of the parts of the interface that show badges.</summary>
public static class Keys
{
    /// <summary>
    /// Tags are compared with case and are written to the badge files. If a value changes, badges
    /// saved under the old one are still read, but views at the new path do not count them.
    /// </summary>
    public const string MAIN = "Main";
    public const string QUEST = "Quest";
    public const string GLOSSARY = "Glossary";
    public const string TRINKET = "Trinket";
    public const string CONTRACT = "Contract";
    public const string DAILY = "Daily";
    public const string SEASON = "Season";
    public const string PANEL = "Panel";
    public const string BREWER = "Brewer";
    public const string ALCHEMY = "Alchemy";
    public const string SKILLS = "Skills";
    public const string BESTIARY = "Bestiary";
    public const string JOURNAL = "Journal";
    public const string CHARACTER = "Character";
    public const string ITEMS = "Items";
    public const string INGREDIENTS = "Ingredients";
    public const string SOCIAL = "Social";
    public const string FRIENDS = "Friends";
    public const string FRIENDS_MAP = "FriendsMap";
    public const string FRIEND_INVITES = "FriendInvites";
    public const string NEWS_HUB = "NewsHub";
    public const string PATH = "Path";

    public static class Helpers
    {
        /// <summary>Key of the badge on a quest item itself.</summary>
        public const string ON_CLICK = "onClick";
    }

    public static class Preset
    {
        public static readonly IReadOnlyList<string> AlchemyIngredientNotifiContainerIds = [MAIN, ALCHEMY, INGREDIENTS];
        public static readonly IReadOnlyList<string> AlchemyItemNotifiContainerIds = [MAIN, ALCHEMY, ITEMS];
        public static readonly IReadOnlyList<string> AlchemyBrewerNotifiContainerIds = [MAIN, ALCHEMY, BREWER];
        public static readonly IReadOnlyList<string> CharacterNotifiContainerIds = [MAIN, CHARACTER];
        public static readonly IReadOnlyList<string> MorvanePathNotifiContainerIds = [MAIN, CHARACTER, PATH];
        /// <summary>
        /// A counter at Main, Journal includes these badges and those of the glossary, because both
        /// paths pass through that branch.
        /// </summary>
        public static readonly IReadOnlyList<string> JournalQuestNotifiContainerIds = [MAIN, JOURNAL, QUEST, PANEL];
        public static readonly IReadOnlyList<string> JournalGlossaryNotifiContainerIds = [MAIN, JOURNAL, GLOSSARY];
        /// <summary>
        /// Contract paths do not start with Main, so a counter at Main leaves them out.
        /// </summary>
        public static readonly IReadOnlyList<string> ContractDailyNotifiContainerIds = [CONTRACT, DAILY];
        public static readonly IReadOnlyList<string> ContractSeasonNotifiContainerIds = [CONTRACT, SEASON];
        public static readonly IReadOnlyList<string> FriendNotifContainerIds = [MAIN, SOCIAL, FRIENDS_MAP, FRIENDS];
        /// <summary>
        /// Lies below the path for friends, so 2 friend badges and 1 invite show as 3 there, and as
        /// 1 here.
        /// </summary>
        public static readonly IReadOnlyList<string> FriendInviteNotifContainerIds = [MAIN, SOCIAL, FRIENDS_MAP, FRIENDS, FRIEND_INVITES];
        public static readonly IReadOnlyList<string> NewsHubNotifContainerIds = [MAIN, NEWS_HUB];
    }
}
