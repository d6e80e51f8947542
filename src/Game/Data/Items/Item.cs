using System.Runtime.CompilerServices;
using MorvaneWorld.Protocol;

namespace MorvaneWorld.Data;

/// <summary>
/// A record of the catalogue that has a name and a picture: everything the player can own, make, buy or be given, and a few
/// things that only look like it. Its texts are in the player's language already.
/// </summary>
/// <param name="icons">Where its picture comes from. Without it the record has none.</param>
public class Item(ItemIcons? icons = null)
{
    private SharedIcon? icon;
    private string? iconNameOverride;

    public int Id { get; init; } = -1;

    /// <summary>Its place in sorted lists.</summary>
    public int Priority { get; init; }

    public string Name { get; init; } = "";

    public string Description { get; init; } = "";

    /// <summary>What it is called in the data, the same in every language.</summary>
    public string Slug { get; init; } = "";

    /// <summary>Keys of the texts that say where it comes from.</summary>
    public IReadOnlyList<string> Hints { get; init; } = [];

    /// <summary>The picture, once it was asked for and has arrived.</summary>
    public Sprite? Image { get; protected set; }

    /// <summary>The picture's name behind "icon_".</summary>
    public string IconNameOverride => iconNameOverride ?? Slug;

    protected ItemIcons? Icons => icons;

    public virtual ItemTypeIds GetItemType() => ItemTypeIds.Unspecified;

    public virtual string GetSpriteAddress() => "icon_" + IconNameOverride;

    /// <summary>Another picture from now on, unless this one was asked for already.</summary>
    public void OverrideIcon(string iconNameOverride) => this.iconNameOverride = iconNameOverride;

    /// <summary>
    /// Brings the picture for somebody who wants to show it; at once when it is there. That owner calls
    /// <see cref="UnloadSprite"/> when done.
    /// </summary>
    public virtual void LoadSprite(object owner, Action? onLoaded)
    {
        if (Image is not null)
        {
            onLoaded?.Invoke();
            return;
        }

        icon ??= icons?.Share(this, GetSpriteAddress());
        icon?.Load(owner, sprite =>
        {
            Image = sprite;
            onLoaded?.Invoke();
        });
    }

    public virtual void UnloadSprite(object owner) => icon?.Release(owner);

    /// <summary>By number, whatever the kind: compare only records of one kind, and never keep mixed kinds in a set.</summary>
    public override bool Equals(object? other) => other is Item item && item.Id == Id;

    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    public override string ToString() => $"{GetType().Name} {Id} {Slug}";
}
