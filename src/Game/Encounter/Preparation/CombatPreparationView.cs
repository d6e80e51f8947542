using MorvaneWorld.Preview;

namespace MorvaneWorld.Encounter;

/// <summary>The display-only parts of the preparation screen: the monster, the sword's name and the opening animation.</summary>
public sealed class CombatPreparationView : Component
{
    public const string TooltipHidden = "CombatPreparationMissingHidden";
    public const string TooltipShown = "CombatPreparationMissingShown";

    private const float LowResOffset = 55;

    private Monster? monster;

    public event Action? Revealed;

    /// <summary>Distance in units by which the panel is lower on short screens, which leaves more room for the monster.</summary>
    public static float PanelOffset => ScreenMetrics.IsLowRes ? LowResOffset : 0;

    /// <summary>Needs the states "Show", "Hide" and "Hidden". The first ends with a call of <see cref="OnRevealed"/>.</summary>
    public required Animator Animator { get; init; }
    public required CanvasGroup MainPanel { get; init; }

    /// <summary>Contains the monster and the panel below it.</summary>
    public required LayoutGroup Layout { get; init; }

    /// <summary>The equipment.</summary>
    public required RectTransform Panel { get; init; }

    /// <summary>Distance of the panel from the lower edge.</summary>
    public required float PanelMargin { get; init; }

    public required MonsterInfo MonsterInfo { get; init; }
    public required MonsterVulnerabilities Vulnerabilities { get; init; }
    public required DifficultyBar DifficultyBar { get; init; }
    public required RenderUi3d MonsterPicture { get; init; }

    /// <summary>Contains name and metal. Takes no room without a sword.</summary>
    public required SceneObject SwordTexts { get; init; }

    public required Label SwordName { get; init; }
    public required Label SwordMetal { get; init; }
    public required Color EffectiveColor { get; init; }
    public required Color PlainColor { get; init; }
    public required SceneObject RecommendedArea { get; init; }

    /// <summary>Names the active oil that ends when the recommended one is used.</summary>
    public required Label ReplacedOil { get; init; }
    public required SceneObject ArArea { get; init; }
    public required Animator RequiredOutline { get; init; }
    public required Animator MissingItemsTooltip { get; init; }

    /// <param name="scriptedDanger">The danger of a scripted fight, in which the monster does not have its usual strength.</param>
    public void SetMonster(Monster shown, MonsterDifficulty difficulty, Difficulty? scriptedDanger, int playerLevel, bool isArAvailable)
    {
        monster = shown;
        DifficultyBar.SetData(scriptedDanger ?? shown.DifficultySettings, scriptedDanger is null ? difficulty.Level - playerLevel : 0);
        MonsterInfo.SetData(shown, difficulty);
        Vulnerabilities.LoadVulnerabilities(shown.ShownVulnerabilities());
        ArArea.ActiveSelf = isArAvailable;
    }

    public void SetSword(Sword? sword, bool isEffective)
    {
        SwordTexts.ActiveSelf = sword is not null;
        SwordName.Text = sword?.Name ?? "";
        SwordMetal.Text = sword?.SwordType switch
        {
            SwordType.Steel => Texts.Translate("UI/PANELS/COMBAT_PREPARATION/STEEL"),
            SwordType.Silver => Texts.Translate("UI/PANELS/COMBAT_PREPARATION/SILVER"),
            _ => "",
        };
        SwordMetal.Color = isEffective ? EffectiveColor : PlainColor;
    }

    public void SetReplacedOil(Item? oil) => ReplacedOil.ShowOrHide(oil is null
        ? ""
        : LocalizationHelper.ReplaceTag(Texts.Translate("UI/PANELS/COMBAT_PREPARATION/OIL_REPLACES"), 0, oil.Name));

    public void Toggle(bool isVisible, bool withPicture)
    {
        PlacePanel();
        MainPanel.BlocksPointer = false;
        Animator.Play(isVisible ? AnimatorHashes.Show : AnimatorHashes.Hide);
        DifficultyBar.CleanUp();
        // Together with the panel. Later, the marker would rest at the harmless end beside the name of a dangerous monster.
        if (isVisible)
            DifficultyBar.Animate();
        if (isVisible && withPicture && monster is not null)
            MonsterPicture.LoadMonster(monster);
        else
            MonsterPicture.CleanUp();
    }

    protected override void OnRectChanged() => PlacePanel();

    public void OnRevealed()
    {
        MainPanel.BlocksPointer = true;
        Revealed?.Invoke();
    }

    public void PulseRequiredOutline() => RequiredOutline.Play(AnimatorHashes.Pulse);

    /// <summary>Hides an outline at once. A pulse that ends only because its slot is hidden would leave it visible.</summary>
    internal static void EndPulse(Animator outline)
    {
        outline.Rebind();
        outline.Object.Require<CanvasGroup>().Alpha = 0;
    }

    public void ShowMissingItemsTooltip() => MissingItemsTooltip.Play(TooltipShown);

    public void HideMissingItemsTooltip() => MissingItemsTooltip.Play(TooltipHidden);

    public void CleanUp()
    {
        monster = null;
        MainPanel.BlocksPointer = false;
        Animator.Play(AnimatorHashes.Hidden);
        EndPulse(RequiredOutline);
        HideMissingItemsTooltip();
        Vulnerabilities.LoadVulnerabilities([]);
        MonsterPicture.CleanUp();
    }

    private void PlacePanel() => Layout.Padding = Layout.Padding with { Bottom = PanelMargin - PanelOffset };
}
