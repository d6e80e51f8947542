/*
 * Checks how a key press becomes a game key, from its place on the keyboard, the letter the layout
 * gives it and the state of num lock. A Latin letter decides by itself, so the French key at the
 * place of W is Z. Where the layout gives no Latin letter the place can decide, as for the Russian
 * M.
 */
using MorvaneWorld.Desktop.Window;
using MorvaneWorld.Engine;
using SDL;
using static SDL.SDL_Scancode;

namespace MorvaneWorld.Tests.Desktop;

public class KeysTests
{
    [Theory]
    [InlineData("French", SDL_SCANCODE_W, 'z', Key.Z)]
    [InlineData("French", SDL_SCANCODE_SEMICOLON, 'm', Key.M)]
    [InlineData("French", SDL_SCANCODE_M, ',', Key.None)]
    [InlineData("French", SDL_SCANCODE_1, '&', Key.D1)]
    [InlineData("Russian", SDL_SCANCODE_M, 'ь', Key.M)]
    [InlineData("German", SDL_SCANCODE_GRAVE, '^', Key.BackQuote)]
    public void Letters_follow_the_layout_and_other_keys_their_place(string layout, SDL_Scancode place, char letter, Key key) =>
        Assert.True(key == Keys.From(place, (SDL_Keycode)letter, numLock: false), layout);

    /// <summary>
    /// Num lock matters only on the number pad: its 1 is a digit or End, while the 1 of the top row
    /// stays a digit.
    /// </summary>
    [Theory]
    [InlineData(SDL_SCANCODE_KP_1, Key.D1, Key.End)]
    [InlineData(SDL_SCANCODE_KP_8, Key.D8, Key.Up)]
    [InlineData(SDL_SCANCODE_KP_0, Key.D0, Key.None)]
    [InlineData(SDL_SCANCODE_1, Key.D1, Key.D1)]
    public void Number_pad_has_digits_or_arrows(SDL_Scancode place, Key withNumLock, Key without) =>
        Assert.Equal((withNumLock, without), (Keys.From(place, default, numLock: true), Keys.From(place, default, numLock: false)));
}
