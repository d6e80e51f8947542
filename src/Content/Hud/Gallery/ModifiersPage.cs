/*
 * Shows active modifiers in the gallery without a running game. ModifiersPage creates five slots
 * and fills them by hand once the page is open. ManyModifiersPage instead reuses the whole map
 * page and binds a fixed list of effects, which the map panel reads as it would the player's own.
 * Both stop the clock at the Unix epoch, so an expiry timestamp is at the same time the time left.
 */
using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Hud;
using MorvaneWorld.Player;

namespace MorvaneWorld.Content.Hud;

public sealed class ModifiersPage : InterfacePage
{
    /// <summary>
    /// Filled by Build and read by Opened, which therefore has to run later.
    /// </summary>
    private readonly List<PlayerModifierGUISlot> slots = [];

    public override string Name => "modifiers";

    public override string About => "The icons of active modifiers on the map";

    protected override Part Build()
    {
        // The number must match the entries in Opened. Zip stops at the shorter list, so a surplus
        // slot would stay without content and a surplus entry would not be shown.
        for (var i = 0; i < 5; i++)
            slots.Add(ModifierTemplates.Slot().Require<PlayerModifierGUISlot>());
        return ModifierTemplates.Icons().Holds(slots).Fit().Pin(Anchor.TopLeft, 44, -228);
    }

    protected override void Install(Container services)
    {
        services.BindInstance<ISyncedTimeSource>(new FixedTime(DateTimeOffset.UnixEpoch));
        services.BindInstance(Stub.Of<IPlayerInventory>());
        services.BindInstance(Stub.Of<IPlayerModifiers>());
        services.BindInstance(Stub.Of<IIntStorage<PlayerModifier>>());
    }

    protected override void Opened()
    {
        var settings = PlayerModifiersLook.Settings();
        (int Id, string Term, int Left)[] shown =
        [
            (104, "POTION_OWL_TEA", 1500), (201, "OIL_UNDERTAKERS_GREASE", 700), (303, "CONSUMABLE_NIGHT_SCHOOLBOOK", 4000),
            (-1898, "SCROLL_DINNER_BELL", 0), (Hill.StonebarkLoaf, "QUEST_STONEBARK_LOAF", 500),
        ];
        foreach (var (slot, (id, term, left)) in slots.Zip(shown))
        {
            // First throws if the settings have no preset for the id, so an entry here needs one
            // there. The clock stands at 0 and the span is 1800 long: the entry with 1500 left
            // runs from -300 to 1500, so 300 have passed.
            slot.Initialize(
                settings.ModifierGUIPresets.First(preset => preset.ModifierId == id),
                new ExpiringPlayerModifier { Id = id, StartTimestamp = left - 1800, ExpireTimestamp = left },
                Texts.Translate("NOTIFICATIONS/EFFECT/" + term));
            slot.ToggleSideText(true);
        }
    }
}

/// <summary>More effects than fit into one column.</summary>
public sealed class ManyModifiersPage : MapPanelPage
{
    private const int Count = 14;

    public override string Name => "map-panel-effects";

    public override string About => "The UI of the map while fourteen effects are active";

    /// <summary>
    /// Replaces the two stubs of the base page without calling the base method, so that neither
    /// interface is bound twice. The clock is bound here too, because the base page does not bind
    /// one.
    /// </summary>
    protected override void InstallEffects(Container services)
    {
        // Take yields fewer effects if the settings have fewer than fourteen presets.
        var effects = PlayerModifiersLook.Settings().ModifierGUIPresets.Take(Count).Select(preset => preset.ModifierId).ToList();
        // Holds an entry for each active effect, so that a lookup by id finds a modifier with a
        // name.
        var catalogue = new Storage<PlayerModifier>();
        foreach (var id in effects)
            catalogue.Add(id, new PlayerModifier { Id = id, Name = $"Effect {id}" });
        services.BindInstance<ISyncedTimeSource>(new FixedTime(DateTimeOffset.UnixEpoch));
        services.BindInstance<IIntStorage<PlayerModifier>>(catalogue);
        // Adding the id to the end gives the effects different times left: id 104 ends at 1004.
        services.BindInstance<IPlayerModifiers>(new Effects(
            [.. effects.Select(id => new ExpiringPlayerModifier { Id = id, StartTimestamp = -900, ExpireTimestamp = 900 + id })]));
    }

    /// <summary>
    /// Answers with the same fixed list for the active modifiers and for those known to the server,
    /// so the two do not differ. Using an item changes nothing.
    /// </summary>
    private sealed class Effects(IReadOnlyList<ExpiringPlayerModifier> active) : IPlayerModifiers
    {
        public IReadOnlyList<ExpiringPlayerModifier> Modifiers => active;

        public IReadOnlyList<ExpiringPlayerModifier> KnownToServer => active;

        public PlayerModifiersSettings ModifiersSettings { get; } = PlayerModifiersLook.Settings();

        public List<CombatEffect> GetActiveEffects() => [];

        public bool IsConsumableActive(TimedItem item) => false;

        public Oil? FindReplacedOil(TimedItem item) => null;

        public void UseConsumable(TimedItem item, bool localItemEffect)
        {
        }
    }
}
