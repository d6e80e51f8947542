using MorvaneWorld.Items;

namespace MorvaneWorld.Rewards;

/// <param name="Items">The statistics that the level increases, with the amounts.</param>
public sealed record LevelUpWindowData(int Level, IReadOnlyList<(BasicStat Stat, int Amount)> Items) : IWindowContent
{
    /// <summary>The skills that the level teaches.</summary>
    public IReadOnlyList<(string Name, string Description)> Skills { get; init; } = [];

    public int Priority => WindowsPriorities.LevelUp;
}

/// <summary>Announces a new level and its rewards, one after the other.</summary>
public sealed class LevelUpWindow : AnimatedWindow<LevelUpWindowData>
{
    private const float MaxListHeight = 830f;

    /// <summary>Height of the window and its margins without the descriptions of skills and the list.</summary>
    private const float OtherHeight = 1140f;

    /// <summary>One row and the upper half of the next, which shows that the list can be scrolled.</summary>
    private const float MinListHeight = 220f;

    private readonly List<RewardItemSlot> rows = [];
    private ObjectPool<RewardItemSlot, Item> slots = null!;
    [Inject] private IReadOnlyList<BracketFormatter> formatters = [];

    /// <summary>Hidden if no statistic has increased.</summary>
    public required SceneObject ItemsArea { get; init; }

    public required RectTransform ItemsRoot { get; init; }

    public required Label LevelText { get; init; }

    /// <summary>Has a fixed width, because its height is needed before the first layout.</summary>
    public required Label SkillsText { get; init; }

    public required RewardsAnimatedList Rewards { get; init; }

    public required ListHeight ListHeight { get; init; }

    public required Template Row { get; init; }

    private float SkillsHeight => SkillsText.Object.ActiveSelf ? SkillsText.Rect.HeightFor(SkillsText.Rect.PreferredWidth) : 0f;

    private void Construct(Container container) =>
        slots = new ObjectPool<RewardItemSlot, Item>(container, new PoolPlan(Row, Root: Transform));

    /// <summary>Called by the window's opening animation.</summary>
    public void ShowRewards()
    {
        if (rows.Count > 0)
            PlaySFX([AudioEventTag.LevelUp2]);
        Rewards.StartShowRewardsCoroutine();
    }

    protected override void PlayOnOpenSfx()
    {
        base.PlayOnOpenSfx();
        if (Data?.Skills.Count > 0)
            PlaySFX([AudioEventTag.SkillCollect]);
    }

    protected override void LoadData(LevelUpWindowData data)
    {
        ReturnRows();
        LevelText.Text = data.Level.ToString(Texts.Culture);
        ItemsArea.ActiveSelf = data.Items.Count > 0;
        foreach (var (stat, amount) in data.Items.OrderBy(entry => entry.Stat.Priority).ThenBy(entry => entry.Stat.Name, StringComparer.Ordinal))
        {
            var row = slots.Spawn(stat, ItemsRoot);
            row.Assign(new Countable(amount), null, null);
            rows.Add(row);
        }

        var height = ItemsRoot.HeightFor(ItemsRoot.Size.X);
        ListHeight.Set(height, () => Math.Min(height, FitSkills(data)));
        Rewards.SetRewardsList(rows);
        Rewards.HideAll();
        base.LoadData(data);
    }

    protected override void CleanUp()
    {
        Rewards.Cleanup();
        ReturnRows();
    }

    /// <summary>Describes the skills as fully as the window allows, and returns the height that is left for the list.</summary>
    private float FitSkills(LevelUpWindowData data)
    {
        SkillsText.ShowOrHide(string.Join("\n\n", data.Skills.Select(skill => Describe(skill.Name, skill.Description))));
        var room = Host.Current.Screen.Height / Host.Current.Ui.UnitSize - OtherHeight;
        // Several levels at once can teach more skills than there is room to describe.
        if (SkillsHeight > room - MinListHeight)
            SkillsText.Text = Describe(string.Join(", ", data.Skills.Select(skill => skill.Name)), "").TrimEnd();
        return Math.Clamp(room - SkillsHeight, MinListHeight, MaxListHeight);
    }

    private string Describe(string skill, string description)
    {
        var text = LocalizationHelper.ReplaceTag(Texts.Translate("UI/LEVEL_UP/LEARNT"), 0, skill);
        return LocalizationHelper.ReplaceFormatters(LocalizationHelper.ReplaceTag(text, 1, description), formatters);
    }

    private void ReturnRows()
    {
        foreach (var row in rows)
            row.Despawn();
        rows.Clear();
    }
}
