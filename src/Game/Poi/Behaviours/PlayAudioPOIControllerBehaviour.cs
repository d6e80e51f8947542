/*
 * Starts loading the sound in the constructor and polls in Do, which fires it only once it is
 * loaded, the player is in range and the wait is over.
 */
namespace MorvaneWorld.Poi;

/// <summary>Plays a sound when the player comes into range, and then every 6 to 10 seconds while they stay in range.</summary>
public sealed class PlayAudioPOIControllerBehaviour : IPOIControllerBehaviour
{
    private readonly UnifiedAddressableLink<BaseAudioEvent> link;
    private BaseAudioEvent? sound;
    /// <summary>
    /// In game time. Leaving the range does not reset it: a player who returns 4 seconds into a
    /// wait of 8 hears the sound after another 4.
    /// </summary>
    private double nextPlayTime;

    public PlayAudioPOIControllerBehaviour(UnifiedLinkFactory links, string address)
    {
        link = links.Create<BaseAudioEvent>(this, address);
        link.LoadAsset(loaded => sound = loaded);
    }

    public POIInvokeTime InvokeTime => POIInvokeTime.OnUpdate;

    public bool Do(PoiOnMapController controller)
    {
        var now = Host.Current.Clock.GameTime;
        if (sound is null || !controller.IsInRange || now < nextPlayTime)
            return true;
        nextPlayTime = now + Host.Current.Sound.Chance.Range(6f, 10f);
        controller.Context.SignalBus.SafeFire(new PlayAudioSignal(sound));
        return true;
    }

    public bool ShouldBeRemoved(RemoveDefaultPOIControllerBehaviour definition) => definition.RemovePlayQuestSettingsSound;

    public void Cleanup() => link.ReleaseAsset();
}
