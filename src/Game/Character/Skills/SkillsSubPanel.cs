/*
 * Lists the player's unlocked skills, with a selector that narrows them to one category. OnShow
 * works out which categories to offer, and the selector's Changed event passes an index into that
 * array to LoadSkills, which refills the list.
 */
namespace MorvaneWorld.Character;

/// <summary>The second tab of the character panel: the skills that the player has, filtered by kind.</summary>
public sealed class SkillsSubPanel : SlidingSubPanel
{
    /// <summary>
    /// Also decides which categories get a filter of their own. Skills of a category missing here
    /// are listed only under None, which stands for all.
    /// </summary>
    private static readonly Dictionary<SkillType, string> Terms = new()
    {
        [SkillType.None] = "COMMON/EVERYTHING",
        [SkillType.Combat] = "UI/PANELS/CHARACTER/SKILLTREE/COMBAT_GROUP",
        [SkillType.Signs] = "UI/PANELS/CHARACTER/SKILLTREE/SIGNS_GROUP",
        [SkillType.Alchemy] = "UI/PANELS/CHARACTER/SKILLTREE/ALCHEMY_GROUP",
    };

    [Inject] private IIntStorage<Skill> catalogue = null!;
    [Inject] private Container container = null!;
    /// <summary>
    /// Has the same order as the selector's entries, so the two must be replaced together.
    /// </summary>
    private SkillType[] filters = [SkillType.None];

    public required CircularSelector Selector { get; init; }

    public required ExtendedScrollRect<Skill> SkillsScroll { get; init; }

    public required Template SlotTemplate { get; init; }

    /// <summary>
    /// Evaluated anew at each use, so a skill unlocked meanwhile is included.
    /// </summary>
    private IEnumerable<Skill> Unlocked =>
        catalogue.GetAll().Select(entry => entry.Value).Where(skill => skill.Category != SkillType.Feature && skill.IsUnlocked());

    public override void OnInitialize()
    {
        SkillsScroll.Initialize(null, _ => SlotTemplate.Copy(null, container).Require<SkillLongSlot>());
        Selector.Changed += index => LoadSkills(filters[index]);
    }

    // A level-up may unlock a new category while the panel exists.
    public override void OnShow(object? data)
    {
        // Unlocked skills of the categories Signs, Combat and Signs give None, Signs, Combat: None
        // comes first and duplicates drop out.
        filters = [.. Unlocked.Select(skill => skill.Category).Where(Terms.ContainsKey).Prepend(SkillType.None).Distinct()];
        Selector.SetEntries(filters.Select(filter => (Texts.Translate(Terms[filter]), (Sprite?)null)));
        Selector.Reset();
    }

    public override void OnSlidesTransitionEnd(int index)
    {
        if (index != (int)CharacterTab.Skills)
            Selector.Reset();
    }

    private void LoadSkills(SkillType filter)
    {
        SkillsScroll.ClearData();
        SkillsScroll.AddData(Unlocked.Where(skill => filter == SkillType.None || skill.Category == filter)
            .OrderBy(skill => skill.RequiredLevel).ThenBy(skill => skill.Name, StringComparer.CurrentCulture));
    }
}
