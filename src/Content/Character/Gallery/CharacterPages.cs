/*
 * Lists gallery pages for the character panel's tabs, its drawer and its windows. An entry is an
 * instance of the same class, filled by Page with a name, a level and an action; the base class
 * creates the player for that level and then calls Show, which runs the action. Tab and Drawer
 * open the panel first through OpenPanel, while Window only fires a signal.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Content.Gallery;

namespace MorvaneWorld.Content.Character;

/// <summary>The character panel and its windows, for players of different levels.</summary>
public sealed class CharacterPages : AvatarPage
{
    private string name = "";
    private string about = "";
    private int level;
    /// <summary>
    /// Null on an instance that Page did not make; Show then does nothing.
    /// </summary>
    private Action<CharacterPages, Catalogues>? show;

    public override string Name => name;

    public override string About => about;

    protected override int Level => level;

    protected override string PlayerName => level == 40 ? "Wolfhammer777" : base.PlayerName;

    protected override IEnumerable<GalleryEntry> Entries =>
    [
        .. Tab("character", CharacterTab.Character, "The dressing room"),
        .. Tab("skills", CharacterTab.Skills, "The notebook of skills"),
        .. Tab("path", CharacterTab.MorvanePath, "The path of levels"),
        Drawer<Sword>("character-swords", 12),
        Drawer<Sword>("character-swords-full", 40),
        Drawer<Armor>("character-armors", 12),
        Drawer<Armor>("character-armors-full", 40),
        Drawer<TrophyObtained>("character-trophies", 40),
        Drawer<TrophyObtained>("character-trophies-empty", 1),
        Window("preview-sword", all => new ItemPreviewWindowData(all.Swords.Records.ElementAt(4), IsEquipped: false)),
        Window("preview-armor", all => new ItemPreviewWindowData(all.Armors.Records.ElementAt(4), IsEquipped: true)),
        Window("skill-details", all => new SkillDetailsWindowData(all.Skills.Records.ElementAt(12))),
        Window("new-rank", _ => new MorvanePathNewRankWindowData(RankArt.Settings, MorvaneRankType.Master)),
    ];

    protected override void Show(Catalogues all) => show?.Invoke(this, all);

    private static CharacterPages Page(string name, string about, int level, Action<CharacterPages, Catalogues> show) =>
        new() { name = name, about = about, level = level, show = show };

    /// <summary>
    /// Gives three pages for a tab: "skills" becomes skills at level 12, skills-empty at 1 and
    /// skills-full at 40. The enum's number is used as the index of the slide, so both need the
    /// same order.
    /// </summary>
    private static IEnumerable<CharacterPages> Tab(string name, CharacterTab tab, string about) =>
        ((IEnumerable<(string Suffix, int Level)>)[("", 12), ("-empty", 1), ("-full", 40)]).Select(state => Page(
            name + state.Suffix, $"{about} at level {state.Level}", state.Level,
            (page, _) => page.OpenPanel(panel => panel.Slides!.TransitionToByIndex((int)tab))));

    /// <summary>
    /// T selects the list, as the signal is a different type for each type of item.
    /// </summary>
    private static CharacterPages Drawer<T>(string name, int level) => Page(
        name, "A list in the character panel's drawer", level,
        (page, _) => page.OpenPanel(_ => page.Services.Signals.Fire(new ShowCharacterItemsPanelSignal<T>())));

    private static CharacterPages Window(string name, Func<Catalogues, IWindowContent> content) =>
        Page(name, "A window of the character panel", 12, (page, all) => page.Services.Signals.Fire(new ShowWindow(content(all))));

    private void OpenPanel(Action<GuiPanel> onShown)
    {
        var panel = new Template(CharacterPanelTemplate.Panel).Copy(Canvas("Main", null).Transform, Services).Require<GuiPanel>();
        // The panel is shown in the callback of Prepare and the page's action runs after that, so
        // the action can rely on a panel that has been shown.
        panel.Prepare(() =>
        {
            panel.Show(null);
            onShown(panel);
        });
    }
}
