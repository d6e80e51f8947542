/*
 * Dresses one skeleton with a head, an armour and a sword, and reports when loading starts and
 * ends. Each slot has a CustomizableReferences that owns the load and the created instance;
 * Replace swaps it, and Refresh loads or unloads it depending on isEnabled. Initialize fills the
 * slots, ToggleView switches loading on or off, and the Change methods swap single items
 * afterwards. A finished load runs AttachPart, which fits the instance to the skeleton, and then a
 * callback for the slot that applies the curse. The set of loading kinds decides when a signal is
 * fired.
 */
using MorvaneWorld.World;

namespace MorvaneWorld.Character;

/// <summary>
/// Equips one copy of the player with head, armour and sword. They are loaded only while the copy is in use. The latest change wins.
/// </summary>
public sealed class PlayerAvatar
{
    private const float OverlayTransitionDuration = 0.25f;

    private readonly SignalBus signalBus;
    private readonly UnifiedLinkFactory links;
    private readonly IPlayerAssetsDistributor assetsDistributor;
    private readonly PlayerCustomizationRoots roots;
    private readonly PlayerSkeletonController skeletonController;
    /// <summary>
    /// The kinds of part that are loading. RefreshParts adds PlayerAvatar itself as a placeholder
    /// for the whole batch.
    /// </summary>
    private readonly HashSet<Type> loading = [];
    private CustomizableReferences<Sword>? currentSword;
    private CustomizableReferences<Armor>? currentArmor;
    private CustomizableReferences<Head>? currentHead;
    private PlayerHead? playerHead;
    private PlayerArmor? playerArmor;
    private Gender currentGender;
    private int playerLayer = MapLayers.Player;
    private bool isEnabled;
    private bool isCursed;

    public PlayerAvatar(
        IPlayerAssetsDistributor assetsDistributor, PlayerAvatarReferences references, SignalBus signalBus, UnifiedLinkFactory links)
    {
        this.assetsDistributor = assetsDistributor;
        this.signalBus = signalBus;
        this.links = links;
        roots = references.Roots;
        skeletonController = references.SkeletonController;
    }

    /// <summary>Whether any part is loading.</summary>
    public bool IsAppearanceUpdating { get; private set; }

    public void Initialize(Gender gender, Sword? sword, Armor? armor, Head? head, int layer)
    {
        // Gender and layer come first: Replace uses the gender for the address, and AttachPart
        // uses the layer. While the view is disabled, nothing is loaded yet.
        currentGender = gender;
        playerLayer = layer;
        Replace(ref currentSword, sword);
        Replace(ref currentArmor, armor);
        Replace(ref currentHead, head);
        RefreshParts();
    }

    public void ChangeSword(Sword? sword)
    {
        // A slot that is empty stays empty until the next Initialize. Only the id is compared,
        // because a sword's address does not depend on the gender.
        if (sword is null || currentSword is null || currentSword.Appearance.Id == sword.Id)
            return;
        Replace(ref currentSword, sword);
        RefreshSword();
    }

    public void ChangeArmor(Armor? armor)
    {
        if (armor is null || currentArmor is null || currentArmor.Shows(armor, currentGender))
            return;
        // Takes the old armour off the skeleton before Replace destroys its instance.
        skeletonController.DisableArmor();
        Replace(ref currentArmor, armor);
        // Until the new armour is worn there is nothing to fade. It takes the curse from isCursed
        // when it is attached.
        playerArmor = null;
        RefreshArmor();
    }

    public void ChangeHead(Head? head)
    {
        if (head is null || currentHead is null || currentHead.Shows(head, currentGender))
            return;
        skeletonController.DisableHead();
        Replace(ref currentHead, head);
        playerHead = null;
        RefreshHead();
    }

    public void ChangeGender(Gender gender)
    {
        // The slots remember the gender they were made for. Handing them their own items back
        // therefore reloads head and armour if the gender differs, while the sword returns early
        // because its id is the same.
        currentGender = gender;
        ChangeHead(currentHead?.Appearance);
        ChangeArmor(currentArmor?.Appearance);
        ChangeSword(currentSword?.Appearance);
    }

    public void UpdateCursedOverlay(bool cursed)
    {
        isCursed = cursed;
        playerHead?.MaterialFader?.FadeOverlay(Overlay, OverlayTransitionDuration);
        playerArmor?.MaterialFader?.FadeOverlay(Overlay, OverlayTransitionDuration);
    }

    public void UpdateSwordPosition(Vector3 position) => roots.ScabbardRoot.LocalPosition = position;

    public void UpdateSwordRotation(Vector3 eulerAngles) => roots.ScabbardRoot.LocalEulerAngles = eulerAngles;

    /// <summary>Shows or hides the parts without unloading them.</summary>
    public void ToggleRendering(bool isRendering)
    {
        roots.AvatarRoot.Object.ActiveSelf = roots.ScabbardRoot.Object.ActiveSelf = isRendering;
        if (isRendering)
            skeletonController.RefreshBodyParts();
    }

    /// <summary>Loads or unloads the parts.</summary>
    public void ToggleView(bool enabled)
    {
        if (isEnabled == enabled)
            return;
        // Set before RefreshParts, which reads it to choose between loading and unloading.
        isEnabled = enabled;
        roots.ScabbardRoot.Object.ActiveSelf = enabled;
        RefreshParts();
    }

    private float Overlay => isCursed ? 1 : 0;

    /// <summary>Reports one change of appearance, not one per part.</summary>
    private void RefreshParts()
    {
        // The placeholder keeps the set filled while the parts start. If the head were loaded at
        // once, the set would otherwise become empty before the armour starts, and listeners would
        // get an extra end and start.
        SetAppearanceUpdateStatus(typeof(PlayerAvatar), isEnabled);
        RefreshHead();
        RefreshArmor();
        RefreshSword();
        SetAppearanceUpdateStatus(typeof(PlayerAvatar), isLoading: false);
    }

    private void RefreshHead() => Refresh(currentHead, roots.HeadRoot, instance =>
    {
        playerHead = instance.GetComponent<PlayerHead>();
        playerHead?.MaterialFader?.SetOverlay(Overlay);
    });

    private void RefreshArmor() => Refresh(currentArmor, roots.ArmorRoot, instance =>
    {
        playerArmor = instance.GetComponent<PlayerArmor>();
        // The sword hangs where the armour wants it, so changing the armour can move the sword
        // without reloading it.
        roots.SwordRoot.LocalPosition = playerArmor?.SwordOffset ?? default;
        playerArmor?.MaterialFader?.SetOverlay(Overlay);
    });

    private void RefreshSword() => Refresh(currentSword, roots.SwordRoot, static _ => { });

    private void Replace<T>(ref CustomizableReferences<T>? current, T? next)
        where T : Appearance
    {
        // A load that is cleaned up never reports its end, so its kind stays in the set. With a
        // next item, the Refresh that follows takes that over; without one, it is removed below,
        // or the avatar would count as loading forever.
        current?.CleanUp();
        current = next is null ? null : new CustomizableReferences<T>(next, currentGender,
            assetsDistributor.GetPrefabAddress(next, currentGender), links);
        if (next is null)
            SetAppearanceUpdateStatus(typeof(T), isLoading: false);
    }

    private void Refresh<T>(CustomizableReferences<T>? part, Transform root, Action<SceneObject> onWorn)
        where T : Appearance
    {
        if (part is null)
            return;
        if (!isEnabled)
        {
            part.CleanUp();
            SetAppearanceUpdateStatus(typeof(T), isLoading: false);
            return;
        }

        // Worn or loading parts are left alone, so RefreshParts can be repeated. A part whose load
        // failed is neither, and is tried again.
        if (part.Instance is not null || part.IsLoading)
            return;
        // Has to come before Load, which can end within the call. The end would otherwise find
        // nothing to remove, and the kind added afterwards would stay.
        SetAppearanceUpdateStatus(typeof(T), isLoading: true);
        part.Load(
            template =>
            {
                var instance = AttachPart(template, root);
                onWorn(instance);
                return instance;
            },
            onEnded: () => SetAppearanceUpdateStatus(typeof(T), isLoading: false));
    }

    private SceneObject AttachPart(Template template, Transform root)
    {
        var instance = template.Copy(root);
        // Layers are set per object and are not inherited, so each descendant needs its own,
        // inactive ones included.
        foreach (var part in instance.SelfAndDescendants(includeInactive: true))
            part.Layer = playerLayer;
        instance.Transform.LocalPosition = Vector3.Zero;
        instance.Transform.LocalRotation = Quaternion.Identity;
        instance.Transform.LocalScale = Vector3.One;
        // The meshes have to follow the bones of the shared skeleton to move with the body.
        foreach (var renderer in instance.GetComponentsInChildren<Engine.Drawing.SkinnedMeshRenderer>(includeInactive: true))
            skeletonController.AssignToSkeleton(renderer);
        if (instance.GetComponent<PlayerBodyPart>() is { } bodyPart)
            skeletonController.ApplyBodyPart(bodyPart);
        instance.ActiveSelf = true;
        return instance;
    }

    private void SetAppearanceUpdateStatus(Type kind, bool isLoading)
    {
        // Add and Remove return false if the set already was in the wanted state, so repeated
        // reports end here.
        if (isLoading ? !loading.Add(kind) : !loading.Remove(kind))
            return;
        // Only the change between empty and not empty is reported. With head and armour loading,
        // the end of the head leaves one kind and fires nothing; the end of the armour fires the
        // signal with false.
        if (IsAppearanceUpdating == loading.Count > 0)
            return;
        // Updated before the signal, so that listeners who read the property see the new value.
        IsAppearanceUpdating = loading.Count > 0;
        signalBus.Fire(new AvatarUpdatingAppearanceSignal(IsAppearanceUpdating, this));
    }
}
