using System.Globalization;

namespace MorvaneWorld.Player;

/// <summary>Marks items as unread in the UI. Callers decide which are new: usually those of which the player owned none before.</summary>
public sealed class NewItemMarker
{
    private readonly SignalBus signalBus;

    public NewItemMarker(SignalBus signalBus)
    {
        this.signalBus = signalBus;
        signalBus.Subscribe<OnGameStarted>(() => HasGameStarted = true);
    }

    /// <summary>Items that were received before the start of the game are not marked.</summary>
    public bool HasGameStarted { get; private set; }

    public void Mark(Item item)
    {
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
