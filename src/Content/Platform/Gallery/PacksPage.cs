/*
 * Stages the download of asset packs at a first start, with one loss of the network. Open binds a
 * popup, the nested Delivery and the settings, and resolves and starts DOXAModule only after the
 * scope is complete. Delivery is both the factory and the request: it moves no files, but advances
 * a progress counter from a routine and ends the task that RetrieveAssets returned.
 */
using System.Collections;
using MorvaneWorld.Content.Account;
using MorvaneWorld.Content.Gallery;

namespace MorvaneWorld.Content.Platform;

/// <summary>The download of asset packs. The first attempt fails halfway.</summary>
public sealed class PacksPage : GalleryEntry
{
    public override string Name => "packs";

    public override string About => "A first start that has to fetch its assets, on a network that goes away once";

    public override void Open()
    {
        var scope = StartUpScope.Begin();
        scope.Bind<PreGamePopup>().As<IPreGamePopup>().FromCopyOf(ConsentTemplates.Popup);
        scope.BindInstance<IDOXAAssetsRequestFactory>(new Delivery());
        scope.Bind<DOXAModule>().With(new DOXASettings(IconBook.Get("download"), IconBook.Get("warning"), IsAccepted: false));
        scope.Complete();
        scope.Resolve<DOXAModule>().InitializeModule();
    }

    private sealed class Delivery : IDOXAAssetsRequestFactory, IDOXAAssetsRequest
    {
        private const long Size = 23_000_000;
        private const long Speed = 2_000_000;

        private readonly DOXADownload download = new(Size);

        public IDownload Download => download;

        /// <summary>
        /// Returns the same object for any packs, so that the progress of a failed attempt is kept
        /// for the next.
        /// </summary>
        public IDOXAAssetsRequest Create(IReadOnlyList<string> packs) => this;

        public bool IsWaitingForWiFi => false;

        public Action? OnWiFiStatusChanged { get; set; }

        public void PromptForCellularData()
        {
        }

        public bool CheckDownloadStatus() => download.DownloadedSize == Size;

        public Task<long> GetDownloadSize(CancellationToken cancellation) => Task.FromResult(Size - download.DownloadedSize);

        public Task RetrieveAssets(CancellationToken cancellation)
        {
            // Progress decides which attempt fails: from 0 the routine stops at 11,500,000 bytes,
            // after six steps of one second, and reports a network error. The next attempt starts
            // there and reaches 23,000,000. An attempt cancelled before its first step leaves 0,
            // so the one after it still fails.
            var end = download.DownloadedSize == 0 ? Size / 2 : Size;
            var done = new TaskCompletionSource();
            RoutineRunner.PlayRoutine(Deliver());
            return done.Task;

            IEnumerator Deliver()
            {
                while (download.DownloadedSize < end)
                {
                    yield return Wait.RealSeconds(1);
                    if (cancellation.IsCancellationRequested)
                    {
                        done.SetCanceled(cancellation);
                        yield break;
                    }

                    download.UpdateProgress(Math.Min(end, download.DownloadedSize + Speed));
                }

                if (end == Size)
                    done.SetResult();
                else
                    done.SetException(new DeliveryException(DOXAError.NetworkError, "Simulated loss of the network."));
            }
        }

        public Task OpenPacks() => Task.CompletedTask;
    }
}
