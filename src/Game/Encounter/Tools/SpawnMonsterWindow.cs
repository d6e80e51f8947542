/*
 * Builds one button per catalogue monster when the window is initialised, and hands them to the
 * search bar as its source. Searching only toggles their visibility, and a click closes the window
 * and passes the monster to the opener's callback.
 */
namespace MorvaneWorld.Encounter;

public sealed record SpawnMonsterData(Action<Monster> OnSelected) : IWindowContent
{
    public bool IgnoreDiscard => true;
}

/// <summary>Developer tool: a searchable list of all monster types.</summary>
public sealed class SpawnMonsterWindow : Window<SpawnMonsterData>
{
    [Inject] private Catalogues catalogues = null!;
    [Inject] private Container container = null!;

    public required SearchBar SearchBar { get; init; }
    public required ScrollView List { get; init; }
    public required Template ButtonTemplate { get; init; }

    protected override void OnInitialized()
    {
        // Made an array so that the buttons are created once. A lazy query would create new ones
        // each time it is enumerated.
        var buttons = catalogues.Monsters.Records.Select(CreateButton).ToArray();
        SearchBar.SetupSource([.. buttons]);
        SearchBar.OnFoundResults = found =>
        {
            // A null result means no filter, so all buttons are shown. An empty result hides them
            // all.
            foreach (var button in buttons)
                button.Object.ActiveSelf = found?.Contains(button) ?? true;
        };
    }

    private MonsterButton CreateButton(Monster monster)
    {
        var button = ButtonTemplate.Copy(List.Content, container).Require<MonsterButton>();
        button.Init(monster, () =>
        {
            // If the window refuses to close, the selection is dropped.
            if (Close())
                Data!.OnSelected(monster);
        });
        return button;
    }
}
