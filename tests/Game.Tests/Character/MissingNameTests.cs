/*
 * Checks that MissingName opens the character panel at game start only if the name is empty and
 * the tutorial is finished.
 */
using MorvaneWorld.Character;
using MorvaneWorld.Player;
using MorvaneWorld.Story;
using MorvaneWorld.Tests.Game.Player;

namespace MorvaneWorld.Tests.Game.Character;

public class MissingNameTests
{
    [Theory]
    [InlineData("", 1, true)]
    [InlineData("Anna", 1, false)]
    [InlineData("", 0, false)]
    public void Player_without_a_name_is_asked_unless_the_prologue_will_ask(string name, int tutorialFinished, bool isAsked)
    {
        using var game = new PlayerGame();
        game.Say(new GetPlayerInfoResponse { Success = true, Name = name });
        game.Start();
        // The fact is set before MissingName exists, so it has to read the stored value and cannot
        // depend on a change notice.
        game.Get<IFactDatabaseModule>().ApplyFact(FactDatabaseKeys.TUTORIAL_FINISHED, tutorialFinished);
        var windows = game.Hear<ShowWindow>();
        new MissingName(game.Get<IPlayerData>(), game.Get<IFactDatabaseModule>(), game.Signals).Initialize();

        game.Signals.Fire(new OnGameStarted());

        // Other windows may open as well; only the content type decides.
        Assert.Equal(isAsked, windows.Exists(window => window.Content is TutorialCharacterPanelData));
    }
}
