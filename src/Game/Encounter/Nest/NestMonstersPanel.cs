/*
 * Turns one nest's data into texts and portraits. SetupMonsters does all the filling and sets
 * isExceeded, which picks the active root and tells OnUpdate whether the countdown to the next day
 * must keep running. CleanUp ends that countdown and empties the portraits, so a later nest starts
 * from SetupMonsters again.
 */
namespace MorvaneWorld.Encounter;

/// <summary>Shows a nest's guardians, its reward and the number of nests cleared today.</summary>
public sealed class NestMonstersPanel : Component
{
    private const string NORMAL_COLOR = "<#f6b840>";
    private const string EXCEEDED_COLOR = "<#d91824>";
    private const string GREYED_OUT_COLOR = "<#8a8a8a>";

    [Inject] private IGameConfigData config = null!;
    [Inject] private ISyncedTimeSource time = null!;
    private bool isExceeded;
    /// <summary>
    /// The second for which the countdown was last written. OnUpdate compares against it, so the
    /// text is rebuilt once per second instead of on each update.
    /// </summary>
    private long shownSecond;

    public required IReadOnlyList<NestMonster> Monsters { get; init; }
    public required SceneObject WithinLimitRoot { get; init; }
    public required SceneObject ExceededLimitRoot { get; init; }
    public required Label XpReward { get; init; }
    public required Label BountyText { get; init; }
    public required Label NextBountyText { get; init; }
    public required Label LimitText { get; init; }

    /// <summary>Says which guardian is fought first, and that health is not restored in between.</summary>
    public required Label OrderText { get; init; }

    /// <param name="isCounted">Whether the nest counts towards the daily limit.</param>
    public void SetupMonsters(IReadOnlyList<Monster> monsters, int gold, int exp, int wonCombats, bool isCounted)
    {
        // Portraits beyond the end of the list get null and hide themselves. Monsters beyond the
        // last portrait are not shown.
        foreach (var (index, portrait) in Monsters.Index())
            portrait.SetupMonster(monsters.ElementAtOrDefault(index));
        OrderText.Object.ActiveSelf = monsters.Count > 1;
        var order = LocalizationHelper.ReplaceTag(Texts.Translate("UI/PANELS/NEST/ORDER"), 0, monsters.FirstOrDefault()?.Name ?? "");
        OrderText.Text = LocalizationHelper.ReplaceTag(order, 1, monsters.LastOrDefault()?.Name ?? "");
        // Keeps the shown count within the limit: with a limit of 3, 5 wins appear as 3 and count
        // as exceeded. A limit of 0 is exceeded at once.
        var won = Math.Clamp(wonCombats, 0, config.NestDailyLimit);
        isExceeded = won >= config.NestDailyLimit;
        WithinLimitRoot.ActiveSelf = !isExceeded;
        ExceededLimitRoot.ActiveSelf = isExceeded;

        // Numbers are inserted first, because a colour code such as #1… would be replaced as a tag.
        var limit = LocalizationHelper.ReplaceTag(Texts.Translate("UI/PANELS/NEST/BOUNTY_LIMIT"), 0, won);
        limit = LocalizationHelper.ReplaceTag(limit, 1, config.NestDailyLimit);
        // Once the limit is reached, bracket pair 0 turns grey and pair 1 takes the exceeded
        // colour. Before that both share the normal colour.
        limit = LocalizationHelper.ReplaceBrackets(limit, 0, isExceeded ? GREYED_OUT_COLOR : NORMAL_COLOR, "</color>");
        LimitText.Object.ActiveSelf = isCounted;
        LimitText.Text = LocalizationHelper.ReplaceBrackets(limit, 1, isExceeded ? EXCEEDED_COLOR : NORMAL_COLOR, "</color>");
        XpReward.Text = $"{Texts.Number(exp)} {Texts.Translate("COMMON/XP")}";
        BountyText.Text = $"{Texts.Number(gold)} {InlineIconTags.SOFT_CURRENCY_TAG}";
        RefreshTimer();
    }

    public void CleanUp()
    {
        isExceeded = false;
        foreach (var portrait in Monsters)
            portrait.SetupMonster(null);
    }

    protected override void OnUpdate()
    {
        if (isExceeded && shownSecond != time.LinuxSeconds)
            RefreshTimer();
    }

    private void RefreshTimer()
    {
        shownSecond = time.LinuxSeconds;
        NextBountyText.Text = LocalizationHelper.ReplaceTag(
            Texts.Translate("UI/PANELS/NEST/BOUNTY_LIMIT_EXCEEDED"), 0, TimeUtilities.TimeSpanToTime2(time.TimeToNewDay));
    }
}
