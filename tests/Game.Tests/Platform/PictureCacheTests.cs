/*
 * Checks the path of a picture from the web to a texture: WebPictures downloads it into the
 * CachingManager, which keeps files in a folder under hashed names, and ImageCache turns such a
 * file into a texture shared by its owners. The tests cover the limits of each stage, such as age,
 * file size, total size, texture memory and parallel requests, and the recovery from damaged files
 * and broken links. Web replaces the network where requests are counted or held back;
 * SmallWebServer is used where real HTTP behaviour matters. Finish runs game frames until a task
 * is done.
 */
using SkiaSharp;

namespace MorvaneWorld.Tests.Game.Platform;

public sealed class PictureCacheTests : IDisposable
{
    private static readonly byte[] Picture = Convert.FromBase64String(
        "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==");

    private readonly TestGame game = new();
    private readonly TestFolder folder = new();
    private readonly CachingManager files;

    public PictureCacheTests() => files = new CachingManager(new DataFolder(folder.Path));

    public void Dispose()
    {
        game.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void Old_and_unfinished_files_are_deleted_at_the_start()
    {
        files.AddFile([1], "old");
        files.AddFile([2], "young");
        // The two ages lie one hour on either side of 672 hours, which is 28 days, so the test
        // pins the age limit between them.
        File.SetLastWriteTimeUtc(FileOf("old"), DateTime.UtcNow.AddHours(-673));
        File.SetLastWriteTimeUtc(FileOf("young"), DateTime.UtcNow.AddHours(-671));
        File.WriteAllBytes(FileOf("young") + ".0.part", [3]);
        File.WriteAllBytes(folder.File("cache/film.part"), [4]);

        files.Initialize();

        Assert.Null(files.GetFile("old"));
        Assert.Equal([2], files.GetFile("young"));
        // Four files were in the folder. The young one stays, so one of the two part files stays
        // as well.
        Assert.Equal(2, Directory.GetFiles(folder.File("cache")).Length);
    }

    [Fact]
    public void File_size_is_limited_and_names_cannot_leave_the_folder()
    {
        Assert.False(files.AddFile(new byte[50_000_001], "large"));
        Assert.True(files.AddFile([1], "../../outside"));
        // The same name a second time replaces the content instead of failing.
        Assert.True(files.AddFile([2], "../../outside"));

        Assert.Equal([2], files.GetFile("../../outside"));
        // A name that left the folder would make this search come back empty, and a replacement
        // stored beside the first file would make it find two.
        Assert.Single(Directory.GetFiles(folder.Path, "*", SearchOption.AllDirectories));
    }

    [Fact]
    public void Oldest_files_make_room_for_new_ones()
    {
        // The files are added in another order than their ages, so deletion in the order of adding
        // would remove the wrong one.
        foreach (var (age, name) in ((int, string)[])[(2, "old"), (3, "oldest"), (1, "young")])
        {
            files.AddFile([1], name);
            // The files grow behind the back of the cache, so it has to take their sizes from the
            // disk.
            using (var file = File.OpenWrite(FileOf(name)))
                file.SetLength(30_000_000);
            // Set after the stream is closed, because changing the length also changes the write
            // time.
            File.SetLastWriteTimeUtc(FileOf(name), DateTime.UtcNow.AddHours(-age));
        }

        // The three files hold 90 million bytes and the new one would make 120 million. Deleting
        // the oldest brings the total back to 90 million, which has to be enough.
        Assert.True(files.AddFile(new byte[30_000_000], "new"));

        Assert.Equal([false, true, true, true], ((string[])["oldest", "old", "young", "new"]).Select(files.HasFile));
    }

    [Fact]
    public void Failed_write_leaves_no_file()
    {
        // A directory under the name of the file makes the write fail. The search below also finds
        // partial files that were left behind.
        Directory.CreateDirectory(FileOf("picture"));
        Assert.False(files.AddFile([1], "picture"));
        Assert.Empty(Directory.GetFiles(folder.Path, "*", SearchOption.AllDirectories));
    }

    [Fact]
    public void Picture_is_shared_until_its_last_owner_releases_it()
    {
        var pictures = new ImageCache(files);
        files.AddFile(Picture, "picture");
        var first = new object();
        var second = new object();

        var texture = pictures.Get(first, "picture");
        Assert.NotNull(texture);
        Assert.Same(texture, pictures.Get(second, "picture"));

        pictures.Release(first, texture);
        // The second owner still holds the texture, so the first one gets the same object back.
        Assert.Same(texture, pictures.Get(first, "picture"));
        pictures.Release(first, texture);
        pictures.Release(second, texture);
        // Both owners have released it, so the picture is read from its file again.
        Assert.NotSame(texture, pictures.Get(first, "picture"));
        Assert.Null(pictures.Get(first, "another"));
    }

    [Fact]
    public void Large_pictures_share_a_limited_memory()
    {
        using var drawn = new SKBitmap(4096, 4096);
        files.AddFile(drawn.Encode(SKEncodedImageFormat.Jpeg, 50).ToArray(), "0");
        var pictures = new ImageCache(files);
        var widths = new List<int>();
        for (var i = 0; i < 20; i++)
        {
            // Copies the same picture under a new name, so each round needs a texture of its own.
            // The same owner holds them all and releases none.
            files.AddFile(files.GetFile("0")!, $"{i}");
            widths.Add(pictures.Get(this, $"{i}")!.Width);
        }

        Assert.Equal(2048, widths[6]);
        Assert.InRange(widths[^1], 100, 1000);
        // Twenty pictures of 2048 x 2048 would take 80 Mi pixels, more than the 64 Mi allowed
        // here, so the later ones have to be smaller. The pictures are square, which makes the
        // width enough for the sum.
        Assert.InRange(widths.Sum(width => width * width), 0, 64 * 1024 * 1024);
    }

    [Fact]
    public async Task Damaged_picture_is_downloaded_again()
    {
        var web = new Web(Picture);
        var downloads = new WebPictures(web, files, new Uri("http://morvane.example/news/en"));
        var address = new Uri("http://morvane.example/news/1.png");
        files.AddFile(Picture[..30], WebPictures.CacheNameOf(address));
        var pictures = new ImageCache(files);

        // A cached file counts as success without a look at its content, so no request is sent.
        // The damage shows when Get fails to decode the file, and after that the next call
        // downloads it again.
        Assert.True(await Finish(downloads.TryCacheTexture2DFromWeb(address)));
        Assert.Null(pictures.Get(this, WebPictures.CacheNameOf(address)));
        Assert.Equal(0, web.Requests);

        Assert.True(await Finish(downloads.TryCacheTexture2DFromWeb(address)));
        Assert.NotNull(pictures.Get(this, WebPictures.CacheNameOf(address)));
        Assert.True(await Finish(downloads.TryCacheTexture2DFromWeb(address)));
        Assert.Equal(1, web.Requests);
    }

    [Fact]
    public async Task Pictures_come_only_from_the_games_own_server()
    {
        using var web = new SmallWebServer();
        using var router = new SmallWebServer();
        using var http = new HttpDownloader();
        // The large answer begins with a valid picture and announces no length, so its size can be
        // noticed only while it is read.
        web.Answer("/own.png", "200 OK", Picture).Answer("/moved.png", $"302 Found\r\nLocation: {router.Address}restart")
            .Answer("/large.png", "200 OK", [.. Picture, .. new byte[8_000_000]]);
        router.Answer("/restart", "200 OK", Picture);
        var pictures = new WebPictures(http, files, new Uri(web.Address, "news/en"));

        Assert.True(await Finish(pictures.TryCacheTexture2DFromWeb(new Uri(web.Address, "own.png"))));
        Assert.False(await Finish(pictures.TryCacheTexture2DFromWeb(new Uri(web.Address, "moved.png"))));
        Assert.False(await Finish(pictures.TryCacheTexture2DFromWeb(new Uri(web.Address, "large.png"))));
        Assert.False(await Finish(pictures.TryCacheTexture2DFromWeb(new Uri(router.Address, "restart"))));
        // Neither the redirect nor the direct address may lead to a request to the other server.
        Assert.Empty(router.Asked);
    }

    [Fact]
    public async Task Only_a_few_pictures_are_downloaded_at_once()
    {
        var web = new Web(Picture) { IsSlow = true };
        var pictures = new WebPictures(web, files, new Uri("http://morvane.example/"));
        var downloads = Enumerable.Range(0, 10).Select(i => pictures.TryCacheTexture2DFromWeb(new Uri($"http://morvane.example/{i}"))).ToArray();
        // Web counts a request before it waits, so the three that have started are visible at once
        // and the other seven are still queued.
        Assert.Equal(3, web.Requests);

        // The source stays completed, so the queued requests that start later pass without
        // waiting.
        web.Finish();
        Assert.All(await Finish(Task.WhenAll(downloads)), Assert.True);
    }

    [Fact]
    public async Task Broken_picture_links_block_neither_documents_nor_other_pictures()
    {
        using var web = new SmallWebServer();
        web.Answer("/gone.png", "404 Not Found\r\nContent-Length: 0").Answer("/there.png", "200 OK", Picture).Answer("/news", "200 OK", Picture);
        using var container = new Container();
        container.BindInstance(new DataFolder(folder.Path));
        container.Install(new HttpInstaller());
        container.Install(new PicturesInstaller(web.Address));
        container.Complete();
        var pictures = container.Resolve<WebPictures>();

        // Repeated failures can stop further requests, so the broken link is tried several times
        // before the good picture and the document are requested.
        for (var i = 0; i < 3; i++)
            Assert.False(await Finish(pictures.TryCacheTexture2DFromWeb(new Uri(web.Address, "gone.png"))));

        Assert.True(await Finish(pictures.TryCacheTexture2DFromWeb(new Uri(web.Address, "there.png"))));
        await Finish(container.Resolve<IHttpService>().GetResponseStream(new Uri(web.Address, "news").AbsoluteUri));
    }

    /// <summary>
    /// Returns the finished task and not its result, so that an exception surfaces in the await of
    /// the caller.
    /// </summary>
    private Task<T> Finish<T>(Task<T> task)
    {
        TestWait.Until(() => task.IsCompleted, () => game.Frame());
        return task;
    }

    /// <summary>
    /// Mirrors the file layout of the CachingManager, so tests can age, enlarge or obstruct a file
    /// directly.
    /// </summary>
    private string FileOf(string name) => folder.File($"cache/{CachingManager.GetHashedNamed(name)}.kxt");

    private sealed class Web(byte[] answer) : IHttpService
    {
        private readonly TaskCompletionSource slowness = new();

        public int Requests { get; private set; }

        public bool IsSlow { get; init; }

        public void Finish() => slowness.SetResult();

        public async Task<StreamResponse> GetResponseStream(string url, string groupName = "", int maxSize = 0)
        {
            Requests++;
            if (IsSlow)
                await slowness.Task;
            // A new stream for each request, so that no reader starts where another one stopped.
            return new StreamResponse(new MemoryStream(answer), answer.Length);
        }
    }
}
