/*
 * Assign sets the slot up for a page and, if that is unlocked, loads its picture through an
 * addressable link. The slot keeps the link until UnloadAssets releases it; the picture appears
 * when the link calls ShowFace.
 */
using MorvaneWorld.Items;
using MorvaneWorld.Story;

namespace MorvaneWorld.Journal;

/// <summary>A person in the glossary. A locked one shows neither name nor picture, and is not found by searches.</summary>
public sealed class GlossarySlot : ActionSlot
{
    [Inject] private UnifiedLinkFactory links = null!;
    [Inject] private IFactDatabaseModule facts = null!;
    private UnifiedAddressableLink<Texture>? faceLink;

    public required SceneObject Unread { get; init; }

    public required SceneObject HiddenBackground { get; init; }

    public required SceneObject VisibleBackground { get; init; }

    public required RawImage Face { get; init; }

    public required Label Description { get; init; }

    public GlossaryLog Page { get; private set; } = null!;

    public void Assign(GlossaryLog page, bool isUnlocked, string description)
    {
        Page = page;
        Description.Text = description;
        HiddenBackground.ActiveSelf = !isUnlocked;
        VisibleBackground.ActiveSelf = isUnlocked;
        SlotButton.Interactable = isUnlocked;
        if (isUnlocked)
            LoadAssets();
        else
            Tags = [];
    }

    public override void LoadAssets()
    {
        // Releases the link of an earlier load before the field is overwritten, as the slot could
        // not release it afterwards.
        UnloadAssets();
        faceLink = links.Create<Texture>(this, Page.IconPath.GetValue(facts));
        faceLink.LoadAsset(ShowFace);
    }

    public override void UnloadAssets()
    {
        // The texture is taken off the image before its link is released. A destroyed image is
        // skipped, but the link is still released.
        if (!Face.IsDestroyed)
            ShowFace(null);
        faceLink?.ReleaseAsset();
        faceLink = null;
    }

    private void ShowFace(Texture? picture)
    {
        Face.Texture = picture;
        Face.Enabled = picture is not null;
    }
}
