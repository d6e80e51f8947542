/*
 * Connects the controls of senses mode to signals. The exit buttons only request the end of the
 * mode; the toggle signal then sets the state of the controls, both on entering and on leaving.
 * Arrows are created one by one as quest plates are announced, and live until the next toggle.
 */
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>The UI of senses mode: exit buttons, rarity filter, senses potion, and arrows to quest plates.</summary>
public sealed class MorvaneSensesGUI : Component
{
    /// <summary>
    /// Holds at most one arrow for each target transform.
    /// </summary>
    private readonly List<SensesTargetIndicator> targetIndicators = [];
    [Inject] private Container container = null!;
    [Inject] private SignalBus signalBus = null!;
    [Inject] private IFactDatabaseModule facts = null!;

    public required Button CloseButton { get; init; }

    public required Button MedallionButton { get; init; }

    public required SensesPotionButton ItemButton { get; init; }

    public required MorvaneSensesFilterListBank FilterListBank { get; init; }

    /// <summary>Needs a <see cref="SensesTargetIndicator"/>.</summary>
    public required Template TargetIndicatorTemplate { get; init; }

    /// <summary>The area of the screen at whose edges arrows are placed.</summary>
    public required RectTransform TargetIndicatorArea { get; init; }

    private void Construct()
    {
        CloseButton.OnClick(CloseSenses);
        MedallionButton.OnClick(CloseSenses);
        signalBus.Subscribe<MorvaneSensesToggledSignal>(OnSensesToggled);
        signalBus.Subscribe<SensesQuestPlateCreatedSignal>(OnQuestPlateCreated);
    }

    private void CloseSenses()
    {
        // Both buttons are locked at once, so a second click cannot send the request again. The
        // next toggle signal sets them anew.
        CloseButton.Interactable = MedallionButton.Interactable = false;
        signalBus.SafeFire(new MedallionPressedSignal(IsEnabled: false));
    }

    private void OnSensesToggled(MorvaneSensesToggledSignal senses)
    {
        CloseButton.Interactable = MedallionButton.Interactable = senses.IsEnabled;
        ItemButton.Object.ActiveSelf =
            facts.GetFact(FactDatabaseKeys.S0_HAS_MEDALLION) != 0 && facts.GetFact(FactDatabaseKeys.TUTORIAL_FINISHED) != 0;
        // Runs on entering as well, so a plate announced before this signal would lose its arrow.
        targetIndicators.ForEach(indicator => indicator.Object.Destroy());
        targetIndicators.Clear();
        if (!senses.IsEnabled)
            return;
        FilterListBank.Reset();
        GetComponent<ScreenEntrance>()?.Play();
    }

    /// <summary>Arrows point to the steps of quests. The journal says where other quests begin.</summary>
    private void OnQuestPlateCreated(SensesQuestPlateCreatedSignal plate)
    {
        // The same transform can be announced again: a hunt has no stored plate and is announced
        // at each update of the distant plates, and a pooled plate keeps its transform when
        // reused. The existing arrow then serves it.
        if (plate.IsQuestGiver || targetIndicators.Exists(indicator => indicator.Target == plate.PlateTransform))
            return;
        targetIndicators.Add(TargetIndicatorTemplate.Copy(TargetIndicatorArea, container).Require<SensesTargetIndicator>());
        targetIndicators[^1].SetTarget(plate.PlateTransform);
    }
}
