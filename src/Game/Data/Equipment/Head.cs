/*
 * Describes a head whose icons are kept per gender, so that both can be in use at once, unlike
 * armour, which holds one at a time. The caller names the gender, and each icon is created on its
 * first request and then reused.
 */
namespace MorvaneWorld.Data;

/// <summary>A selectable head, with an icon per gender.</summary>
public sealed class Head(ItemIcons? icons = null) : Appearance(icons)
{
    private readonly Dictionary<Gender, SharedIcon> byGender = [];

    public string GetSpriteAddress(Gender gender) => $"icon_{Slug}_{gender}".ToLowerInvariant();

    public void LoadSprite(object owner, Gender gender, Action? onLoaded)
    {
        if (!byGender.TryGetValue(gender, out var icon))
        {
            // Without an icon provider the callback is not invoked.
            if (Icons is null)
                return;
            byGender[gender] = icon = Icons.Share(this, GetSpriteAddress(gender));
        }

        icon.Load(owner, sprite =>
        {
            // There is one Image for all genders, so it holds the icon whose callback ran last.
            Image = sprite;
            onLoaded?.Invoke();
        });
    }

    /// <summary>
    /// The gender is not given here, so the owner is released from each icon created so far.
    /// </summary>
    public override void UnloadSprite(object owner)
    {
        foreach (var icon in byGender.Values)
            icon.Release(owner);
    }

    public void UnloadSprite(object owner, Gender gender) => byGender.GetValueOrDefault(gender)?.Release(owner);
}
