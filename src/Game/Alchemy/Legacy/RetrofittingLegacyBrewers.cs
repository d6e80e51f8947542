/*
 * TryClaim sends the request, and OnResponse records the confirmation, credits the rewards and
 * opens a window that lists the converted stations.
 */
using MorvaneWorld.Player;

namespace MorvaneWorld.Alchemy;

/// <summary>
/// Claims the compensation for brewing stations of the old system, once per device, at every start until the server has confirmed it.
/// </summary>
public sealed class RetrofittingLegacyBrewers(
    IClientWorker client, Catalogues catalogues, IPlayerWallet wallet, IPersistentDataController dataController, SignalBus signalBus)
{
    private PendingRequest? pending;

    public void TryClaim()
    {
        // Sends nothing while an earlier request is waiting or once the stored setting is above
        // zero, so repeated calls do no harm.
        if (pending is not { IsWaiting: true } && dataController.GetInt(SettingsProperty.LegacyBrewers) <= 0)
            pending = client.Send<ClaimLegacyBrewersResponse>(new ClaimLegacyBrewersRequest(), signalBus, OnResponse);
    }

    private void OnResponse(ClaimLegacyBrewersResponse response)
    {
        if (!response.Success)
            return;
        // Stored before the stations are examined, so a confirmed answer that names none also ends
        // the claiming. An unsuccessful answer leaves the setting alone, and a later call asks
        // again.
        dataController.SaveKey(SettingsProperty.LegacyBrewers, 1);
        // Ids that the catalogue does not know yield null, which OfType drops.
        var models = response.RetrofittingBrewers.Select(catalogues.RetrofittingBrewers.GetValueOrDefault).OfType<RetrofittingBrewerModel>()
            .ToList();
        if (models.Count == 0)
            return;
        foreach (var model in models)
        {
            if (catalogues.Currencies.TryGetValue(model.ClaimRewardCurrencyId, out var currency))
                wallet.TryAddCurrency(currency, model.ClaimReward);
        }

        signalBus.SafeFire(new ShowWindow(new RetrofittingWindowData(models), hideCurrentWindow: true));
    }
}
