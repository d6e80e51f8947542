/*
 * Tells the character panel which tab to open; the enum's numbers serve as slide indices.
 */
namespace MorvaneWorld.Character;

public enum CharacterTab
{
    Character = 0,
    Skills = 1,
    MorvanePath = 2,
}

public sealed class CharacterPanelData(CharacterTab showTab) : GUIPanelData
{
    public CharacterTab ShowTab { get; } = showTab;

    public override int GetShowTabX() => (int)ShowTab;
}
