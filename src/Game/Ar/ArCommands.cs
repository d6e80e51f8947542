/*
 * Stores the switch for light estimation in the preferences as a bool, so any number except 0
 * turns it on.
 */
namespace MorvaneWorld.Ar;

public sealed class ArCommands(IPersistentDataController preferences)
{
    [Command("ArLightEstimation", "1: the light in AR follows the camera picture, from the next encounter on.")]
    public void ArLightEstimation(int isEnabled) => preferences.SaveKey(ArLightManager.LightEstimationKey, isEnabled != 0);
}
