using System.Globalization;
using MorvaneWorld.Core;
using MorvaneWorld.Data;
using MorvaneWorld.GlobalSignals;
using MorvaneWorld.Protocol;
using MorvaneWorld.Ui;

namespace MorvaneWorld.Player;

/// <summary>Marks items as unread in the UI when the player gets them for the first time, not again after the last one was used up.</summary>
public sealed class NewItemMarker
{
    private readonly StringHashSetSetting known;
    private readonly SignalBus signalBus;

    public NewItemMarker(IPersistentDataController preferences, SignalBus signalBus)
    {
        known = new(SettingsProperty.KnownItems, preferences, []);
        this.signalBus = signalBus;
        signalBus.Subscribe<OnGameStarted>(() => HasGameStarted = true);
    }

    /// <summary>Items that were received before the start of the game are not marked.</summary>
    public bool HasGameStarted { get; private set; }

    /// <summary>Adds the item to those that the player has had.</summary>
    /// <returns>Whether it was not among them.</returns>
    public bool Remember(Item item)
    {
        if (known.Get().Contains(item.Slug))
            return false;
        known.Add(item.Slug);
        return true;
    }

    public void Mark(Item item)
    {
        if (!Remember(item))
            return;
        var path = item.GetItemType() switch
        {
            ItemTypeIds.Ingredients => Keys.Preset.AlchemyIngredientNotifiContainerIds,
            (>= ItemTypeIds.Bombs and <= ItemTypeIds.Consumables) or ItemTypeIds.Pack or ItemTypeIds.SummoningScroll =>
                Keys.Preset.AlchemyItemNotifiContainerIds,
            ItemTypeIds.Swords or ItemTypeIds.Armors => Keys.Preset.CharacterNotifiContainerIds,
            _ => null,
        };
        if (path is not null)
            Mark(path, item.Slug);
    }

    public void MarkTrophy(TrophyObtained trophy) => Mark(Keys.Preset.CharacterNotifiContainerIds, trophy.Slug);

    public void MarkStation(int slotId) =>
        Mark(Keys.Preset.AlchemyBrewerNotifiContainerIds, slotId.ToString(CultureInfo.InvariantCulture));

    private void Mark(IReadOnlyList<string> path, string id) => signalBus.SafeFire(new RegisterUnreadNotificationEvent<string>(path, id));
}
