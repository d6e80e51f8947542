namespace MorvaneWorld.Graphs;

/// <summary>Messages for the player when an encounter ends early.</summary>
public static class GraphTexts
{
    public const string Failed = "GRAPHS/FAILED";
    public const string PlaceMissing = "GRAPHS/PLACE_MISSING";
    public const string EncounterRefused = "GRAPHS/ENCOUNTER_REFUSED";
    public const string PreparationRefused = "GRAPHS/PREPARATION_REFUSED";
    public const string WinRefused = "GRAPHS/WIN_REFUSED";
    public const string NestRefused = "GRAPHS/NEST_REFUSED";
    public const string QuestEndRefused = "GRAPHS/QUEST_END_REFUSED";

    /// <summary>The title's text key is the message's key with the suffix "_TITLE".</summary>
    public static ShowWindow Message(string term) => new(new MessageBoxContent(
        Texts.Translate(term + "_TITLE"), Texts.Translate(term), Texts.Translate("COMMON/OK"), onConfirmAction: null));
}
