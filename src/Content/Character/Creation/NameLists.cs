/*
 * Holds the settings for naming a new player: suggested names as comma-separated text, and a
 * filter built from two word lists, one for matches anywhere in a name and one for whole words.
 */
using MorvaneWorld.Character;

namespace MorvaneWorld.Content.Character;

/// <summary>Suggested names for new players, and the English and German words that names must not contain.</summary>
public static class NameLists
{
    /// <summary>
    /// One space between words. A piece that is followed by another ends in a space, as two words
    /// would otherwise merge into one entry; a double space would add an empty entry.
    /// </summary>
    private const string Anywhere =
        "fuck bitch cunt asshole arsehole bastard whore wanker slut pussy penis vagina dildo blowjob bullshit shithead dickhead "
        + "cocksuck nigger nigga faggot retard hitler siegheil "
        + "arschloch scheiss fotze wichser hurensohn schlampe ficker ficken schwuchtel kanake missgeburt";

    private const string WholeWords =
        "ass arse anal anus shit piss cock dick tits twat cum sex porn rape rapist fag nazi kkk "
        + "arsch fick hure nutte kacke pisse titten pimmel neger spast";

    public static CustomizationSettings Settings { get; } = new()
    {
        MaleNames = "Aldwin, Bertold, Corvin, Dunmar, Eberin, Falkrad, Gorwin, Hademar, Ingolf, Jorrit, Kunrad, Ludwin, Merten, "
            + "Norwald, Ottmar, Radolf, Sievert, Tammo, Ulfert, Wendel",
        FemaleNames = "Aldra, Berrit, Dagrun, Edda, Frauke, Gesine, Hilke, Imme, Jorinde, Kunna, Liesbet, Marrit, Nele, Ortrun, "
            + "Runhild, Swantje, Thekla, Ulrun, Wiebke, Ysolt",
        ProfanityFilter = new(Anywhere.Split(' '), WholeWords.Split(' ')),
    };
}
