using System.Runtime.CompilerServices;

namespace MorvaneWorld.Data;

/// <summary>What most rows of the catalogue give their item.</summary>
public readonly record struct ItemBasics(int Id, string Name, string Description, string Slug, int Priority, IReadOnlyList<string> Hints);

/// <summary>
/// A catalogue record with a name and an icon: everything the player can own, make, buy or receive, and some records that are only
/// displayed. Texts are already localised.
/// </summary>
/// <param name="icons">Loads the icon. Null for records without one.</param>
public class Item(ItemIcons? icons = null)
{
    private SharedIcon? spriteLink;
    private string? iconNameOverride;

    public int Id { get; init; } = -1;

    /// <summary>Sort order in lists.</summary>
    public int Priority { get; init; }

    public string Name { get; init; } = "";

    public string Description { get; init; } = "";

    /// <summary>Language-independent name in the data.</summary>
    public string Slug { get; init; } = "";

    /// <summary>Text keys that describe where to get the item.</summary>
    public IReadOnlyList<string> Hints { get; init; } = [];

    /// <summary>Sets the six properties above.</summary>
    public ItemBasics Basics
    {
        init
        {
            Id = value.Id;
            Name = value.Name;
            Description = value.Description;
            Slug = value.Slug;
            Priority = value.Priority;
            Hints = value.Hints;
        }
    }

    /// <summary>The icon. Null until it has been requested and loaded.</summary>
    public Sprite? Image { get; protected set; }

    /// <summary>Name of the icon without the prefix "icon_".</summary>
    public string IconNameOverride => iconNameOverride ?? Slug;

    protected ItemIcons? Icons => icons;

    public virtual ItemTypeIds GetItemType() => ItemTypeIds.Unspecified;

    /// <summary>The name with an amount, such as "3 × Second Wind". One is not counted, and money needs no "×": "500 Gold".</summary>
    public string GetNameWithAmount(int amount) =>
        amount == 1 ? Name : $"{Texts.Number(amount)}{(this is CurrencyItem ? "" : " ×")} {Name}";

    public virtual string GetSpriteAddress() => "icon_" + IconNameOverride;

    /// <summary>Sets another icon. Has no effect on an icon that was already requested.</summary>
    public void OverrideIcon(string iconNameOverride) => this.iconNameOverride = iconNameOverride;

    /// <summary>
    /// Loads the icon for an owner, or calls back immediately if it is loaded. The owner must call <see cref="UnloadSprite"/> afterwards.
    /// </summary>
    public virtual void LoadSprite(object owner, Action? onLoaded)
    {
        if (Image is not null)
        {
            onLoaded?.Invoke();
            return;
        }

        spriteLink ??= icons?.Share(this, GetSpriteAddress());
        spriteLink?.Load(owner, sprite =>
        {
            Image = sprite;
            onLoaded?.Invoke();
        });
    }

    public virtual void UnloadSprite(object owner) => spriteLink?.Release(owner);

    /// <summary>Compares ids only. Do not compare records of different types or store them in one set.</summary>
    public override bool Equals(object? other) => other is Item item && item.Id == Id;

    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    public override string ToString() => $"{GetType().Name} {Id} {Slug}";
}
