/*
 * Shows one head in a pooled toggle: spawning stores the values and loads the sprite for the
 * gender, despawning resets the toggle and releases the sprite.
 */
namespace MorvaneWorld.Character;

/// <summary>A selectable head.</summary>
public sealed class CustomizationHeadSlot : Component, IPooled<(Head Head, Gender Gender)>
{
    public required Toggle Toggle { get; init; }

    public required Image Icon { get; init; }

    public Head Head { get; private set; } = null!;

    public Gender Gender { get; private set; }

    public void OnSpawned((Head Head, Gender Gender) values, IPool pool)
    {
        (Head, Gender) = values;
        Object.Name = $"Head {Head.Id}";
        Head.LoadSprite(this, Gender, () => Icon.Sprite = values.Head.Image);
    }

    public void OnDespawned()
    {
        // Listeners capture the head of this use, so a reused slot must not keep them.
        Toggle.Changed.RemoveAll();
        Toggle.Group = null;
        Toggle.SetQuietly(false);
        Icon.Sprite = null;
        Head.UnloadSprite(this);
    }
}
