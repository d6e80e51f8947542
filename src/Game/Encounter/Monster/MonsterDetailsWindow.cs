/*
 * Shows what the player knows about one monster type: names, progress, kills, lore,
 * vulnerabilities and a 3D preview. LoadData fills the page from a MonsterKnowledge and CleanUp
 * releases the pooled views and the preview. Construct has to build the pool before either runs.
 * The preview's AR button starts a presentation of the monster and arranges for the bestiary to
 * open at it again afterwards.
 */
using MorvaneWorld.Bestiary;
using MorvaneWorld.Character;
using MorvaneWorld.Enviro;
using MorvaneWorld.Graphs;
using MorvaneWorld.Preview;

namespace MorvaneWorld.Encounter;

/// <summary>The bestiary page of a monster type.</summary>
public sealed class MonsterDetailsWindow : ScrollableWindow<MonsterKnowledge>
{
    [Inject] private IBehaviourGraphModule graphs = null!;
    private ObjectPool<VulnerabilityView, Vulnerability> vulnerabilities = null!;

    public required Label Title { get; init; }
    public required Label FamilyText { get; init; }
    public required Label TotalKills { get; init; }
    public required TrophySpriteRefresher Trophy { get; init; }
    public required BestiaryCardProgressBar ProgressBar { get; init; }
    public required SceneObject MaxProgress { get; init; }
    public required RenderUi3d Preview { get; init; }

    /// <summary>Visible once the player has defeated this type of monster.</summary>
    public required SceneObject PreviewArea { get; init; }

    /// <summary>Group, environment, height, weight, trivia.</summary>
    public required IReadOnlyList<Label> LoreTexts { get; init; }
    public required Template VulnerabilityPrefab { get; init; }
    public required Transform VulnerabilitiesParent { get; init; }
    public required SceneObject InvulnerableText { get; init; }

    /// <summary>Puts a leading "Label:" on its own line, or removes it for trivia.</summary>
    public static string FormatLore(string translated, bool isTrivia)
    {
        // Bracket pair 0 becomes the title font, while pair 1 is replaced by nothing, so its
        // content stays as plain text.
        const string font = $"<font=\"{FontAssetsMasterSettings.TitleFont}\">", fontEnd = "</font>";
        var text = LocalizationHelper.TranslateNestedTerms(translated, resolvePlurals: true);
        text = LocalizationHelper.ReplaceBrackets(LocalizationHelper.ReplaceBrackets(text, 0, font, fontEnd), 1, "", "");
        // IndexOf gives -1 when there is no colon; such a text has no label to split off and is
        // returned whole.
        if (text.IndexOf(':') is not (>= 0 and var colon))
            return text;
        var value = text[(colon + 1)..].TrimStart();
        // The label is what remains before the value, including the colon and the spaces after it.
        // "Weight: 80 kg" has the value "80 kg", so the first line is "Weight: " in the title font
        // and the second "80 kg"; as trivia only "80 kg" is left.
        return isTrivia ? value : $"{font}{text[..^value.Length]}{fontEnd}\n{value}";
    }

    protected override void OnInitialized()
    {
        ProgressBar.Initialize();
        Preview.ArButtonClick += ArButtonClicked;
        SignalBus.Subscribe<OnEncounterSurrender>(() => Close());
        base.OnInitialized();
    }

    protected override void LoadData(MonsterKnowledge data)
    {
        var monster = data.Monster;
        Title.Text = monster.Name;
        FamilyText.Text = monster.Family.Name;
        MaxProgress.ActiveSelf = data.IsMaxed;
        ProgressBar.Object.ActiveSelf = !data.IsMaxed;
        ProgressBar.Show(data);
        Trophy.BestiaryRefresh(data.LastClaimedKnowledgeLevel);
        TotalKills.Text = $"{Texts.Translate("UI/PANELS/BESTIARY/TOTAL_KILLS")} {Texts.Number(data.Kills)}";
        // Without a kill the area is hidden and no model is loaded.
        PreviewArea.ActiveSelf = data.Kills > 0;
        if (data.Kills > 0)
            Preview.LoadMonster(monster);
        foreach (var (index, label) in LoreTexts.Index())
        {
            // Text keys count from 1 and labels from 0, so five labels use INFO_1 to INFO_5, and
            // the last is the trivia. The order of LoreTexts must therefore match the numbering of
            // the texts.
            var lore = Texts.Translate($"MONSTERS/DESCRIPTIONS/{monster.Slug.ToUpperInvariant()}/INFO_{index + 1}");
            label.Text = FormatLore(lore, isTrivia: index == LoreTexts.Count - 1);
        }

        InvulnerableText.ActiveSelf = monster.Vulnerabilities.Count == 0;
        foreach (var vulnerability in monster.ShownVulnerabilities())
            vulnerabilities.Spawn(vulnerability, VulnerabilitiesParent);
        base.LoadData(data);
    }

    protected override void CleanUp()
    {
        // Views left in the pool's parent would otherwise appear among the vulnerabilities of the
        // next monster.
        vulnerabilities.DespawnAll();
        Preview.CleanUp();
    }

    private void Construct(Container container)
    {
        vulnerabilities = new(container, new PoolPlan(VulnerabilityPrefab, Root: VulnerabilitiesParent));
    }

    private void ArButtonClicked()
    {
        // The click does nothing without a loaded monster or while another graph is running.
        if (Data?.Monster is not { } monster || graphs.IsBusy)
            return;

        // The window is closed before the map returns, so the signal bus is stored.
        var signalBus = SignalBus;
        graphs.StartPresentation(new PresentedMonster(monster.Slug));
        signalBus.SafeFire(new OnNextMapShowSignal(
            () => signalBus.SafeFire(new OpenPanelSignal(GUIPanelIdentifier.Bestiary, new BestiaryPanelData(monster)))));
    }
}
