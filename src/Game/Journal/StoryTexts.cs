using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.Journal;

/// <summary>Translates texts of quests, which can depend on the player's gender and on facts. An empty term gives an empty text.</summary>
public sealed class StoryTexts(IFactDatabaseModule facts, IPlayerData player)
{
    public string Of(FactDependentValue term) => Of(term.GetValue(facts));

    /// <summary>An empty text if no paragraph is visible yet.</summary>
    public string FirstParagraphOf(BaseLog page) =>
        page.Entries.FirstOrDefault(entry => entry.Type == QuestLogEntryType.Text && entry.Fact.IsTrue(facts)) is { } first
            ? Of(first.Text, first.GenderSpecific)
            : "";

    public string Of(string? term, bool genderSpecific = false, bool replacePlayerTag = false)
    {
        if (string.IsNullOrEmpty(term))
            return "";
        var translated = Texts.Translate(genderSpecific ? LocalizationHelper.TransformTermForGender(term, player.Gender) : term);
        var text = facts.ReplaceFactTag(translated) ?? "";
        return replacePlayerTag ? LocalizationHelper.ReplacePlayerTag(text, player.PlayerName) : text;
    }
}
