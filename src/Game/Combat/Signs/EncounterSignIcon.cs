using MorvaneWorld.Ui;

namespace MorvaneWorld.Combat;

/// <summary>One of the signs that the player can draw, shown while they are drawing.</summary>
public sealed class EncounterSignIcon : Component
{
    public required Image Icon { get; init; }

    public required Label Name { get; init; }

    public void Set(ScriptableSign sign)
    {
        Icon.Sprite = sign.Icon;
        Name.Text = Texts.Translate(sign.TranslationPath);
    }
}
