namespace MorvaneWorld.Combat;

/// <summary>The icon of an available sign, shown while the player draws.</summary>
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
