/*
 * Turns statement components into one displayed string: translates each, joins them with spaces,
 * then replaces brackets and, on request, tags.
 */
using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.Dialogues;

/// <summary>Creates the displayed text of a line or a response.</summary>
public static class StatementText
{
    public static string Combine(
        IEnumerable<StatementComponent> components, bool useGlobalTags, IPlayerData player, IFactDatabaseModule facts, Color highlight)
    {
        var text = string.Join(' ', components.Select(component => Texts.Translate(component.GenderSpecific
            ? LocalizationHelper.TransformTermForGender(component.MessageLocalizationTerm, player.Gender)
            : component.MessageLocalizationTerm)));
        text = LocalizationHelper.ReplaceBrackets(text, new BracketFormatter(0, highlight));
        // The player's name goes in before the curse and fact tags, so those steps also process
        // the inserted text. A null result becomes an empty string.
        return useGlobalTags
            ? facts.ReplaceFactTag(StoryTextTags.ReplaceCurse(LocalizationHelper.ReplacePlayerTag(text, player.PlayerName), facts)) ?? ""
            : text;
    }
}
