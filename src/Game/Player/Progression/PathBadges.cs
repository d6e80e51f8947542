/*
 * Registers and unregisters claim notifications under one container key, with the level number as
 * the name that Mark and Clear share.
 */
using System.Globalization;

namespace MorvaneWorld.Player;

/// <summary>Marks levels with unclaimed rewards.</summary>
internal sealed class PathBadges(SignalBus signalBus)
{
    public void Refresh(PassProgressData levels)
    {
        // Clearing first drops outdated badges: at level 3 with 2 unclaimed, it clears 1 to 3,
        // then marks 2.
        for (var order = 1; order <= levels.AchievedConditionOrderNumber; order++)
            Clear(order);
        foreach (var order in levels.UnclaimedConditionsOrderNumbers)
            Mark(order);
    }

    public void Mark(int order) =>
        signalBus.SafeFire(new RegisterClaimNotificationEvent<string>(Keys.Preset.MorvanePathNotifiContainerIds, Name(order)));

    public void Clear(int order) =>
        signalBus.SafeFire(new UnregisterClaimNotificationEvent<string>(Keys.Preset.MorvanePathNotifiContainerIds, Name(order)));

    private static string Name(int order) => order.ToString(CultureInfo.InvariantCulture);
}
