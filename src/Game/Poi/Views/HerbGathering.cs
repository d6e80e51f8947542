/*
 * Leads a click on a herb to its result. If the bag has room, Start runs the herb's graph, whose
 * callback calls Gather; that removes the herb, asks the server and shows the loot on success.
 * With a full bag, only a notification appears, and a click on it helps to make room.
 */
using MorvaneWorld.Alchemy;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;

namespace MorvaneWorld.Poi;

/// <summary>Gathers a clicked herb: request, animation and the banner with the result. Exists longer than the herb's view.</summary>
public sealed class HerbGathering(
    PoiSettings settings,
    IBehaviourGraphModule graphs,
    IPlayerInventory inventory,
    [Id(PlayerDataIds.InventoryItemsSpace)] IInventorySpaceProvider itemSpace,
    IIntStorage<Ingredient> ingredients,
    IClientWorker client,
    SignalBus signalBus)
{
    public void Start(HerbInstance herb, Transform lookAt)
    {
        if (inventory.HasInventorySpace())
            graphs.StartHerbGraph(herb, lookAt, (_, _) => Gather(herb));
        else
            ShowFullBag();
    }

    private void Gather(HerbInstance herb)
    {
        // Kept for a failed request, and read before Despawn, which resets the instance.
        var spawnTime = herb.SpawnTime;
        signalBus.SafeFire(new PlayAudioSignal(settings.HerbCollectSFX));
        herb.Despawn();
        // Puts the next appearance off indefinitely until the answer sets a real time.
        herb.SpawnTime = int.MaxValue;
        client.Send<GatherHerbResponse>(new GatherHerbRequest(herb.Id), signalBus, response =>
        {
            herb.SpawnTime = response.Success ? response.RespawnTime : spawnTime;
            if (response.Success)
                ShowLoot(response.Loot);
        });
    }

    private void ShowLoot(IReadOnlyList<int> loot)
    {
        // Ids that are not ingredients are dropped, and equal ones are counted: 7, 7, 9 becomes
        // one entry with x 2 and one with x 1.
        var lines = loot.Where(ingredients.ContainsKey).CountBy(id => id)
            .Select(found => $"<b>{ingredients.Get(found.Key).Name}</b> x {found.Value}");
        signalBus.SafeFire(new ShowNotification(new HeadsUpNotificationData(string.Join("    ", lines))
        {
            Type = NotificationType.Herb,
            ClickedAction = () => Open(new OpenPanelSignal(GUIPanelIdentifier.Alchemy, new AlchemyPanelData(AlchemyTab.Ingredients))),
        }));
    }

    private void ShowFullBag()
    {
        // The bag is known to be full here; the space for items only decides which text explains
        // it.
        var key = itemSpace.HasSpace ? "NOTIFICATIONS/COLLECT_HERB_ON_FULL_EQUIPMENT" : "NOTIFICATIONS/FULL_EQUIPMENT";
        signalBus.SafeFire(new ShowNotification(new HeadsUpNotificationData(Texts.Translate(key))
        {
            Type = NotificationType.FullEquipment,
            IsAnswer = true,
            ClickedAction = () => FullBagWarning.MakeRoom(inventory, signalBus),
        }));
    }

    private void Open(OpenPanelSignal panel)
    {
        // Comes first, so that it cannot close the panel that is opened next.
        signalBus.SafeFire(new CloseAllWindows());
        signalBus.SafeFire(panel);
    }
}
