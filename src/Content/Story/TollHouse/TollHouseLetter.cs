/*
 * Drives the window of the letter with small scripts that swap its text and buttons. Show opens it
 * on the sealed or the opened side, and each button names another script by its address, which
 * replaces the data of the open window. Two facts hold the state: OpenedLetter picks the side that
 * is shown, and ReadBack later unlocks a reply in Hedda's confession. The slugs tie the buttons to
 * the notifications that the step graphs show and clear.
 */
using MorvaneWorld.Graphs;
using MorvaneWorld.Journal;
using MorvaneWorld.Story;
using static MorvaneWorld.Content.Story.TollHouse;
using static MorvaneWorld.Graphs.GraphQueries;

namespace MorvaneWorld.Content.Story;

/// <summary>The letter, a quest item. Every player can open it, but only a cursed player can read its back.</summary>
public static class TollHouseLetter
{
    /// <summary>
    /// Last part of the path Page.Slug/LetterId/slug. TollHouseSteps passes the same parts when it
    /// shows and clears the notifications, so both sides must use these constants.
    /// </summary>
    public const string OpenSlug = "open", TurnSlug = "turn";

    public static StoryText Title { get; } = new("toll_letter", "A late letter", "Ein später Brief");

    public static StoryText Outside { get; } = new("toll_letter_outside",
        "“To the Keeper of the Barrier. Urgent.” The paper is soft with age and there is flour in the folds. The seal has been lifted and "
        + "stuck down again. Twice, by different hands.",
        "„An den Wärter des Schlagbaums. Eilt.“ Das Papier ist weich vor Alter, in den Falten sitzt Mehl. Das Siegel wurde abgehoben und "
        + "wieder angeklebt. Zweimal, von verschiedenen Händen.");

    public static StoryText Front { get; } = new("toll_letter_front",
        "“The road is closed with immediate effect. No toll is to be taken, and all debts are void. The Keeper will vacate the house by "
        + "Friday. The Office thanks him for his understanding.”",
        "„Die Straße ist mit sofortiger Wirkung gesperrt. Zoll wird nicht mehr erhoben, alle Schulden verfallen. Der Wärter räumt das "
        + "Haus bis Freitag. Das Amt dankt für sein Verständnis.“");

    public static StoryText Back { get; } = new("toll_letter_back",
        "A stamp, thirty-nine years old: RECEIVED. Below it, in pencil, rubbed out with great care:\n\n“Put back in the flour. Hedda is not "
        + "to know that I know. She likes the house.”",
        "Ein Stempel, neununddreißig Jahre alt: EINGEGANGEN. Darunter, mit Bleistift und sehr sorgfältig ausradiert:\n\n„Zurück ins Mehl "
        + "gelegt. Hedda soll nicht wissen, dass ich es weiß. Sie mag das Haus.“");

    public static StoryText OpenButton { get; } = new("toll_letter_open", "Lift the seal a third time", "Das Siegel ein drittes Mal heben");

    public static StoryText TurnButton { get; } = new("toll_letter_turn", "Read the back", "Die Rückseite lesen");

    public static StoryText TurnBackButton { get; } = new("toll_letter_turn_back", "Turn it over again", "Wieder umdrehen");

    public static StoryText TurnTip { get; } = new("toll_letter_tip",
        "Something was rubbed out on the back. Living eyes cannot make it out.",
        "Auf der Rückseite wurde etwas ausradiert. Lebende Augen erkennen es nicht.");

    public static StoryScript Show { get; } = new("s01_toll_house_letter", null, (g, _) => g
        .If(Fact(OpenedLetter) >= 1, () => g.ShowWindow(Opened), () => g.ShowWindow(Sealed)).End("Shown"));

    /// <summary>
    /// Records the lifted seal as well as changing the window, so that Show and ShowFront choose
    /// Opened from then on.
    /// </summary>
    public static StoryScript Open { get; } = new("s01_toll_house_letter_open", null, (g, _) =>
        g.SetFactImmediately(OpenedLetter, 1).ChangeQuestItemWindowData(Opened).End("Read"));

    /// <summary>
    /// Leaves OpenedLetter alone: a cursed player can read the back of a sealed letter, and turning
    /// it over again then leads to the outside, not to the front.
    /// </summary>
    public static StoryScript Turn { get; } = new("s01_toll_house_letter_turn", null, (g, _) =>
        g.SetFactImmediately(ReadBack, 1).ChangeQuestItemWindowData(Window(Back, TurnBack)).End("Read"));

    /// <summary>
    /// Makes the same choice as Show, but changes the window that is already open instead of
    /// showing one.
    /// </summary>
    public static StoryScript ShowFront { get; } = new("s01_toll_house_letter_front", null, (g, _) => g
        .If(Fact(OpenedLetter) >= 1, () => g.ChangeQuestItemWindowData(Opened), () => g.ChangeQuestItemWindowData(Sealed)).End("Shown"));

    private static QuestItemData Sealed => Window(Outside, LiftSeal, TurnOver);

    private static QuestItemData Opened => Window(Front, TurnOver);

    private static QuestItemInteractionData LiftSeal => new(null, OpenButton.Term, Open.Address, $"{Page.Slug}/{LetterId}/{OpenSlug}");

    /// <summary>
    /// Offered on the sealed and the opened side alike. Its required fact is 1 from the stamping
    /// until the comic after the last fight has been played, then 0 again.
    /// </summary>
    private static QuestItemInteractionData TurnOver => new(
        TurnTip.Term, TurnButton.Term, Turn.Address, $"{Page.Slug}/{LetterId}/{TurnSlug}",
        RequiredFactID: FactDatabaseKeys.IS_CURSED, RequiredFactValue: 1);

    private static QuestItemInteractionData TurnBack => new(null, TurnBackButton.Term, ShowFront.Address, IsWayBack: true);

    private static QuestItemData Window(StoryText text, params QuestItemInteractionData[] buttons) =>
        new(Title.Term, text.Term, StoryIcons.Letter, buttons);
}
