using MorvaneWorld.Content.Gallery;
using MorvaneWorld.Content.Story;
using MorvaneWorld.Data;
using MorvaneWorld.Hud;
using MorvaneWorld.Platform;
using MorvaneWorld.Player;
using MorvaneWorld.Protocol;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Content.Hud;

public sealed class ModifiersPage : InterfacePage
{
    private readonly List<PlayerModifierGUISlot> slots = [];

    public override string Name => "modifiers";

    public override string About => "The icons of active modifiers on the map";

    protected override Part Build()
    {
        for (var i = 0; i < 5; i++)
            slots.Add(ModifierTemplates.Slot().Require<PlayerModifierGUISlot>());
        return ModifierTemplates.Column().Holds(slots).Fit().Pin(Anchor.TopLeft, 44, -228);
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
            slot.Initialize(
                settings.ModifierGUIPresets.First(preset => preset.ModifierId == id),
                new ExpiringPlayerModifier { Id = id, StartTimestamp = left - 1800, ExpireTimestamp = left },
                Texts.Translate("NOTIFICATIONS/EFFECT/" + term));
            slot.ToggleSideText(true);
        }
    }
}
