using MorvaneWorld.Character;

namespace MorvaneWorld.Bestiary;

/// <summary>The kills towards a monster's next knowledge level, and that level's reward.</summary>
public sealed class BestiaryCardProgressBar : ProgressBar
{
    [Inject] private IIntStorage<Currency> currencies = null!;

    public required Label RewardText { get; init; }
    public bool ShowKillsText { get; init; }

    public void Show(MonsterKnowledge knowledge)
    {
        SetReward(knowledge);

        // Progress does not contain the kills of a level that has been reached but not claimed.
        Show(knowledge.CanClaim ? knowledge.NextLevelTarget : knowledge.Progress, knowledge.NextLevelTarget);
    }

    public void SetReward(MonsterKnowledge knowledge) =>
        RewardText.Text = knowledge.TryGetNextKnowledgeLevelInfo(out var next) && currencies.TryGetValue(next.CurrencyTypeId, out var currency)
            ? $"{Texts.Number(next.RewardAmount)} {currency.InLineIconTag}"
            : "";

    public override void SetText()
    {
        base.SetText();
        if (ShowKillsText && ProgressText is { } text)
            text.Text = $"{Texts.Translate("UI/PANELS/BESTIARY/KILLS")} {text.Text}";
    }
}
