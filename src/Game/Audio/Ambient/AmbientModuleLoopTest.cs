using System.Collections;

namespace MorvaneWorld.Audio;

/// <summary>Debug tool for composers: plays a track and stops it at a chosen position, to listen to the transition.</summary>
internal sealed class AmbientModuleLoopTest(SignalBus signalBus, Tracklist tracklist, UnifiedLinkFactory linkFactory)
{
    /// <param name="testNo">1 = early in the intro, 2 = at its end, 3 = at the loop's first exit, 4 = at its last exit.</param>
    public IEnumerator TestMusic(int id, int testNo)
    {
        if (testNo is < 1 or > 4 || tracklist.TrackReferences.FirstOrDefault(track => track.Id == id) is not { } reference)
            yield break;
        Track? loaded = null;
        var link = linkFactory.Create<Track>(this, reference.Address);
        link.LoadAsset(track => loaded = track);
        yield return Wait.Until(() => !link.LoadingInProgress);
        if (loaded is LoopTrack { Layer: var layer })
        {
            var wait = testNo switch
            {
                1 => layer.Intro.OutroExitTimes.FirstOrDefault(layer.Intro.ExitTime),
                2 => layer.Intro.ExitTime,
                3 => layer.Intro.ExitTime + layer.Loop.ExitTimes.FirstOrDefault(),
                _ => layer.Intro.ExitTime + layer.Loop.ExitTimes.LastOrDefault(),
            };
            signalBus.Fire(new PlayAmbientTrackSignal(id));
            yield return Wait.RealSeconds(wait);
            signalBus.Fire(new StopAmbientTrackSignal(id));
            yield return Wait.RealSeconds(layer.Outro.Length);
        }

        link.ReleaseAsset();
    }
}
