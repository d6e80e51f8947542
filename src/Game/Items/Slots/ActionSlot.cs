/*
 * Turns an action, a title and an optional picture address into a pooled, clickable entry.
 * OnSpawned connects the click to Events and shows the entry without its picture, which appears
 * only after LoadAssets. Despawn releases the picture and disconnects the button before handing
 * the entry to its pool, while OnDespawned drops the data of that use.
 */
using MorvaneWorld.Story;

namespace MorvaneWorld.Items;

/// <param name="IconAddress">Address of the picture, which is loaded on request.</param>
public sealed record ActionSlotData(Action? OnClick, string Title, string? IconAddress = null);

/// <summary>A clickable entry with title and picture, searchable by its title.</summary>
public class ActionSlot : Component, IPooled<ActionSlotData>, ISearchable
{
    [Inject] private SpriteLinkFactory spriteLinkFactory = null!;
    [Inject] private IFactDatabaseModule facts = null!;
    private string iconPath = "";
    private AddressablesSpriteLink? spriteLink;
    private Action? action;
    private IPool? pool;

    public Image? IconImage { get; init; }

    public Label? TitleText { get; init; }

    public required Button SlotButton { get; init; }

    /// <summary>Called on a click. Listeners added by templates are permanent.</summary>
    public Listeners Events { get; } = new();

    protected IReadOnlyList<string> Tags { get; set; } = [];

    public virtual void OnSpawned(ActionSlotData values, IPool pool)
    {
        this.pool = pool;
        action = values.OnClick;
        iconPath = values.IconAddress ?? "";
        Tags = [values.Title];
        // Kept in a field so that OnDespawned can remove exactly this listener and leave the
        // permanent ones.
        if (action is not null)
            Events.Add(action);
        SlotButton.Clicked.Add(Events.Invoke);
        if (TitleText is { } title)
            title.Text = facts.ReplaceFactTag(values.Title) ?? "";
        // Hidden until a sprite arrives, so a reused entry doesn't show an empty image.
        if (IconImage is { } icon)
            icon.Enabled = false;
        Object.ActiveSelf = true;
    }

    public virtual void OnDespawned()
    {
        if (action is not null)
            Events.Remove(action);
        Object.ActiveSelf = false;
        action = null;
        pool = null;
    }

    public virtual IReadOnlyList<string> GetTags() => Tags;

    public virtual SceneObject GetObject() => Object;

    public virtual void LoadAssets()
    {
        // Releases the link of an earlier call, which would otherwise be overwritten without a
        // release.
        UnloadAssets();
        spriteLink = spriteLinkFactory.Create(this, iconPath);
        spriteLink.LoadAsset(OnAssetsLoaded);
    }

    public virtual void UnloadAssets()
    {
        if (spriteLink is null)
            return;
        // OnDestroyed also comes through here, when the image may already be gone; the link must
        // be released even then.
        if (IconImage is { IsDestroyed: false } icon)
        {
            icon.Sprite = null;
            icon.Enabled = false;
        }

        spriteLink.ReleaseAsset();
        spriteLink = null;
    }

    public virtual void Despawn()
    {
        UnloadAssets();
        SlotButton.Clicked.RemoveAll();
        pool?.Despawn(this);
    }

    protected virtual void OnAssetsLoaded(Sprite? sprite)
    {
        if (IconImage is { } icon)
        {
            icon.Sprite = sprite;
            // A null sprite keeps the image hidden.
            icon.Enabled = sprite is not null;
        }
    }

    protected override void OnDestroyed() => UnloadAssets();
}
