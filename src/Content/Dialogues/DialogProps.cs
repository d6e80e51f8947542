/*
 * Gives each held prop a slug, an address and a template, and gives characters the slots that
 * refer to them. AddTo registers the templates, while AddSlots adds references with the same slugs
 * and addresses to the hand. Both derive from SlugOf, so a renamed Hold value changes the slug and
 * the address together.
 */
using MorvaneWorld.Content.People;
using MorvaneWorld.Dialogues;
using MorvaneWorld.People;

namespace MorvaneWorld.Content.Dialogues;

/// <summary>The props that all characters can hold: all <see cref="HeldProps"/>, with their names in lower case.</summary>
internal static class DialogProps
{
    public static IEnumerable<string> Slugs => HeldProps.All.Select(SlugOf);

    /// <summary>
    /// The slug is checked first because Enum.Parse alone would also accept numbers and other
    /// casing. "lantern" gives Hold.Lantern, but "Lantern" throws.
    /// </summary>
    public static Hold HoldOf(string slug) =>
        Slugs.Contains(slug) ? Enum.Parse<Hold>(slug, ignoreCase: true) : throw new ArgumentException($"There is no prop \"{slug}\".");

    /// <summary>The lantern has a slot of its own, which stays upright when the hand turns.</summary>
    public static void AddSlots(SceneObject person)
    {
        var hand = person.Find(PersonGestures.PropBone)!;
        hand.Add(new PropSlot([.. HeldProps.All.Where(hold => hold != Hold.Lantern).Select(Reference)]));
        var ring = new SceneObject("Ring", hand);
        ring.Transform.LocalPosition = HeldProps.RingInHand();
        ring.Add(new PropSlot(Reference(Hold.Lantern)));
        ring.Add(new RotationMirror(person.Transform, ring.Transform));
    }

    public static void AddTo(AssetTable table)
    {
        foreach (var hold in HeldProps.All)
            table.AddSlow(AddressOf(hold), () => Of(hold));
    }

    public static string SlugOf(Hold hold) => hold.ToString().ToLowerInvariant();

    private static PropReference Reference(Hold hold) => new(SlugOf(hold), AddressOf(hold));

    private static string AddressOf(Hold hold) => $"{AssetsPaths.ROOT}/story/assets/props/{SlugOf(hold)}.prefab";

    private static Template Of(Hold hold)
    {
        // The model is prepared once, outside the returned function, and each copy only calls it.
        var model = hold == Hold.Lantern ? HeldProps.HangingLantern() : HeldProps.Of(hold);
        return () =>
        {
            var prop = new SceneObject(SlugOf(hold));
            var rig = model();
            rig.Transform.SetParent(prop.Transform);
            // Inactive renderers are included, so that parts that are hidden at first get the tag
            // too.
            foreach (var renderer in rig.GetComponentsInChildren<Renderer>(includeInactive: true))
                renderer.Object.Tag = DialogActor.PROP_TAG;
            prop.Add(hold == Hold.Lantern ? new DynamicProp(rig.Transform) : new Prop());
            return prop;
        };
    }
}
