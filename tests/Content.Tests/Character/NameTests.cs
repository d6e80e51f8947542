/*
 * Checks that the profanity filter sees through letter case and digits used as letters without
 * rejecting harmless names, and that a random suggestion avoids the current name.
 */
using MorvaneWorld.Content.Character;

namespace MorvaneWorld.Tests.Content;

public sealed class NameTests
{
    [Theory]
    [InlineData("xXFuCkXx", "fuck")]
    [InlineData("Arschl0ch", "arschloch")]
    [InlineData("BigAss99", "ass")]
    [InlineData("N4ZI", "nazi")]
    [InlineData("Cassandra", "")]
    [InlineData("Barsch", "")]
    [InlineData("Drapes7", "")]
    public void Offensive_words_are_found_but_harmless_names_are_allowed(string name, string found) =>
        Assert.Equal(found, string.Join(", ", NameLists.Settings.ProfanityFilter.FindOffendingWords(name)));

    /// <summary>
    /// Blank entries and surrounding spaces are dropped, so " Tammo , ," holds one name, which is
    /// offered again although it is the current one.
    /// </summary>
    [Theory]
    [InlineData(" Tammo , ,", "Tammo")]
    [InlineData("Tammo, Wendel", "Wendel")]
    [InlineData("", "")]
    public void Next_suggested_name_differs_if_possible(string list, string offered) =>
        Assert.Equal(offered, (NameLists.Settings with { MaleNames = list }).SelectRandomName(Gender.Male, "Tammo", new Chance(1)));
}
