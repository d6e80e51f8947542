/*
 * Shows a skill with its description in a scrolling list and opens the details window on a click.
 * The list calls SetData to give the entry a skill, or null to empty it.
 */
using MorvaneWorld.Items;

namespace MorvaneWorld.Character;

/// <summary>One entry of the list of skills.</summary>
public sealed class SkillLongSlot : ItemSlot, IExtendedScrollRectElement<Skill>
{
    private IReadOnlyList<BracketFormatter> formatters = [];

    public required Label DescriptionText { get; init; }

    public Skill? Data { get; private set; }

    public int DataIndex { get; private set; }

    public RectTransform RectTransform => this.Rect;

    public bool IsEnabled => Object.ActiveSelf;

    public void Enable(bool enabled) => Object.ActiveSelf = enabled;

    public void SetData(Skill? data, int dataIndex)
    {
        Data = data;
        DataIndex = dataIndex;
        AssignItem(data);
        // An entry without a skill gets an empty text, so no description of an earlier skill
        // remains.
        DescriptionText.Text = LocalizationHelper.ReplaceFormatters(data?.Description ?? "", formatters);
    }

    private void Construct(IReadOnlyList<BracketFormatter> globalFormatters)
    {
        // The global formatters have colours for dark backgrounds; this entry has a light one.
        formatters = [.. globalFormatters.Select(formatter => formatter with { Color = NameLabel!.Color })];
        // Data is read at the time of the click, so an entry that has been given another skill
        // opens that one.
        SlotButton!.OnClick(() => SignalBus.SafeFire(new ShowWindow(new SkillDetailsWindowData(Data!), hideCurrentWindow: true)));
    }
}
