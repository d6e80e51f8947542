/*
 * Defines the data of the prologue quest: the numbers of its facts and their values, the page with
 * its objectives, and Orvik's glossary page. The value of Objective corresponds to the objective
 * texts on the page, while IsHoundBeaten restates the last one, and Told decides which closing
 * entry Orvik's page gets.
 */
using MorvaneWorld.Content.People;
using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Story;

/// <summary>Quest 104: Orvik finds the player in a ditch, and they find out who paid for their life. It teaches the game on the way.</summary>
public static class Prologue
{
    public const int QuestId = 104;

    // Facts
    public const int Objective = FactDatabaseKeys.ACTIVE_OBJECTIVE_QUEST_TUTORIAL;
    /// <summary>
    /// These are keys of facts, not values. When.Is(Told, Truth), for instance, looks up fact 401
    /// and compares it with 1. Each key has to be unique among the game's facts, because two facts
    /// with one number would overwrite each other.
    /// </summary>
    public const int IsNamed = 400, Told = 401, LessonsLearnt = 402, IsHoundBeaten = 403;

    // Values of Objective and of Told
    public const int Practise = 1, FindVarnel = 2, ChaseHound = 3, Done = 4;
    /// <summary>
    /// Values of Told. They share the numbers 1 and 2 with Practise and FindVarnel, and since they
    /// are all plain integers the compiler accepts a mix-up. Neither is 0, so a Told of 0 matches
    /// neither conditional entry below.
    /// </summary>
    public const int Truth = 1, Lie = 2;

    /// <summary>
    /// The journal does not list the first quest of a season. This page only provides the objectives and the reward window.
    /// </summary>
    public static QuestPage Page { get; } = new QuestPage(QuestId, "s01_prologue", new("On Credit", "Auf Kredit"), StoryIcons.Orvik)
    { CompletedTerm = "UI/PANELS/JOURNAL/PROLOGUE_COMPLETED" }
        .Objective(Practise, "Click Orvik to talk to him", "Klick auf Orvik, um zu reden")
        .Objective(FindVarnel, "Follow the arrow to Varnel. Right-click to run", "Folge dem Pfeil zu Varnel. Du rennst per Rechtsklick")
        .Objective(ChaseHound, "Chase the ditch hound off Varnel’s boots", "Verjag den Grabenhund von Varnels Stiefeln")
        .Restated(When.Is(IsHoundBeaten), "Follow the arrow to Orvik", "Folge dem Pfeil zu Orvik");

    /// <summary>
    /// ToWoman varies the entry directly before it, so the two must stay together. The later
    /// entries don't reveal the player's gender and need no variant. Told holds one value at a
    /// time, so at most one of them applies: 2 gives the entry about the oil.
    /// </summary>
    public static GlossaryPage Orvik { get; } =
        new GlossaryPage(Cast.Orvik, new("Orvik", "Orvik"), When.Is(FactDatabaseKeys.ORVIK_HAS_JOINED))
            .Entry(
                "Sells what hunters need, at prices that suggest he does not expect them back. Pulled a half-dead man out of a ditch and "
                + "charged him for the soup. I have since seen the book: he has never collected a debt in it.",
                "Verkauft, was Jäger brauchen, zu Preisen, die nicht mit einem Wiedersehen rechnen. Zog einen Halbtoten aus dem Graben "
                + "und berechnete ihm die Suppe. Eingetrieben hat er noch nie etwas.")
            .ToWoman(
                "Sells what hunters need, at prices that suggest he does not expect them back. Pulled a half-dead woman out of a ditch and "
                + "charged her for the soup. I have since seen the book: he has never collected a debt in it.",
                "Verkauft, was Jäger brauchen, zu Preisen, die nicht mit einem Wiedersehen rechnen. Zog eine Halbtote aus dem Graben "
                + "und berechnete ihr die Suppe. Eingetrieben hat er noch nie etwas.")
            .Entry(
                When.Is(Told, Truth),
                "I told him what became of Ostrak Varnel. He thanked me, and took in the lantern that had hung by his door for thirty years.",
                "Ich habe ihm gesagt, was aus Ostrak Varnel wurde. Er dankte mir und holte die Laterne herein, die dreißig Jahre an seiner "
                + "Tür gehangen hatte.")
            .Entry(
                When.Is(Told, Lie),
                "I told him that Ostrak Varnel had gone on ahead. He fills the lantern by his door every evening. The oil goes on my page.",
                "Ich habe ihm gesagt, Ostrak Varnel sei vorausgegangen. Jeden Abend füllt er die Laterne an seiner Tür. Das Öl kommt auf "
                + "meine Seite.");
}
