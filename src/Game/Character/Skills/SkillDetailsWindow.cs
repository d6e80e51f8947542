/*
 * Describes a single skill or other item in a scrollable window. LoadData fills the texts, hints
 * and icon from the item, and CleanUp releases the sprite and clears the hints.
 */
using MorvaneWorld.Items;

namespace MorvaneWorld.Character;

/// <param name="Skill">The skill, statistic or other record to describe.</param>
public sealed record SkillDetailsWindowData(Item Skill) : IScrollableWindowContent
{
    public bool ShowWithoutDelay { get; set; }
}

public sealed class SkillDetailsWindow : ScrollableWindow<SkillDetailsWindowData>
{
    [Inject] private IReadOnlyList<BracketFormatter> formatters = [];

    public required Image Icon { get; init; }

    public required Label NameText { get; init; }

    public required Label DescriptionText { get; init; }

    public required ItemHints Hints { get; init; }

    public required Color DefaultIconColor { get; init; }

    public Color FeatureIconColor { get; init; } = Color.White;

    protected override void LoadData(SkillDetailsWindowData data)
    {
        var item = data.Skill;
        NameText.Text = item.Name;
        DescriptionText.Text = LocalizationHelper.ReplaceFormatters(item.Description, formatters);
        Hints.HandleHints(item.Hints);
        // Only skills of the Feature category get their own tint; every other item, skill or not,
        // gets the default one.
        Icon.Color = item is Skill { Category: SkillType.Feature } ? FeatureIconColor : DefaultIconColor;
        // The icon is set in the callback, since the sprite may not be loaded yet when the window
        // is filled.
        item.LoadSprite(this, () => Icon.Sprite = item.Image);
        base.LoadData(data);
    }

    protected override void CleanUp()
    {
        Icon.Sprite = null;
        Data?.Skill.UnloadSprite(this);
        Hints.ClearHints();
    }
}
