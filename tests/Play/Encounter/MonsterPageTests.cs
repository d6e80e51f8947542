/*
 * Checks the page about a monster and the splitting of its lore texts. The page is opened for one
 * monster without a visible model, closed, and opened for another with its model. The lore tests
 * call the formatter directly and need no game.
 */
using MorvaneWorld.Bestiary;
using MorvaneWorld.Character;
using MorvaneWorld.Encounter;

namespace MorvaneWorld.Tests.Play.Encounter;

public sealed class MonsterPageTests : EncounterGame
{
    [Fact]
    public void Monster_model_is_shown_after_the_first_kill_and_pages_reopen_without_animation()
    {
        var page = Show<MonsterDetailsWindow>(new MonsterKnowledge(Monster("grandfather_hill")));
        Assert.False(page.PreviewArea.ActiveSelf);
        Escape();

        var hound = Monster("ditch_hound");
        Game.Signals.Fire(new ShowWindow(new MonsterKnowledge(1, 0, hound, true), ignoreShowDelay: true, hideCurrentWindow: true));
        // The window object is reused, so nothing of the first monster may remain on it.
        Assert.Same(page, Shown<MonsterDetailsWindow>());
        Assert.Equal((1, Vector2.Zero), (page.ScrollableWindowScaler.RootGroup.Alpha, page.Canvas.Rect.AnchoredPosition));
        Assert.True(page.PreviewArea.ActiveSelf);
        Assert.Equal(hound.ShownVulnerabilities().Count, page.Object.GetComponentsInChildren<VulnerabilityView>().Count);
        Assert.Equal(5, page.LoreTexts.Count(lore => lore.Text.Length > 0 && !lore.Text.Contains("INFO_", StringComparison.Ordinal)));
    }
}

public sealed class LoreTests
{
    /// <summary>
    /// Only the first colon separates the label, so "two ells: stooping" stays whole. Trivia loses
    /// its label.
    /// </summary>
    [Theory]
    [InlineData("Height: two ells: stooping", false, "Height: </font>\ntwo ells: stooping")]
    [InlineData("Trivia: it hums", true, "it hums")]
    [InlineData("No label", true, "No label")]
    public void Lore_is_split_at_its_first_colon(string text, bool isTrivia, string end) =>
        Assert.EndsWith(end, MonsterDetailsWindow.FormatLore(text, isTrivia), StringComparison.Ordinal);
}
