/*
 * Answers HTTP requests by method and path, from listed files, game data, asset packs, map pieces
 * or the request processor. The constructor lists the web pages and settles whether the world and
 * its map are offered. Answer then takes the first case that fits and leaves the longer ones to
 * helpers. Those that need a body parse it with Read, which returns null for malformed JSON, so
 * that bad input and missing fields end in the same refusal.
 */
using System.Globalization;
using System.Net;
using System.Text.Json;
using MorvaneWorld.Geo;
using MorvaneWorld.Server.Players;

namespace MorvaneWorld.Server.Services;

/// <summary>The HTTP services: gatekeeper, catalogue, news and policy pages, plus simulated sign-in and store services.</summary>
internal sealed class WebSite
{
    public const string Gatekeeper = "/gatekeeper";
    public const string News = "/news";
    public const string Pages = "/pages";
    /// <summary>
    /// GameService builds the address that it tells clients from this constant too, so the route
    /// and that address change together.
    /// </summary>
    public const string StaticData = "/static-data.json.gz";
    public const string SignIn = "/accounts";
    public const string Store = "/store";
    public const string Packs = "/packs";
    public const string World = "/world";
    public const string Map = "/map";

    /// <summary>
    /// The fields are nullable because the JSON may lack them. EnterAccount refuses the form if
    /// either is missing.
    /// </summary>
    private sealed record SignInForm(string? Email, string? DeviceId);

    /// <summary>
    /// Sell needs a player and a product id of 1 to 99 characters, and a missing Pending counts as
    /// false. ListProducts reads only the player.
    /// </summary>
    private sealed record PurchaseForm(string? Player, string? ProductId, bool Pending);

    /// <summary>
    /// Also decides which files are published: AddFolder skips those whose extension is not listed.
    /// The comparison is case-sensitive, so ".PNG" is skipped.
    /// </summary>
    private static readonly Dictionary<string, string> Types = new()
    {
        [".json"] = "application/json; charset=utf-8",
        [".html"] = "text/html; charset=utf-8",
        [".css"] = "text/css; charset=utf-8",
        [".png"] = "image/png",
        [".jpg"] = "image/jpeg",
    };

    /// <summary>
    /// Lets clients write "email" or "Email". This affects reading only; names in answers keep the
    /// case of the C# properties.
    /// </summary>
    private static readonly JsonSerializerOptions Json = new() { PropertyNameCaseInsensitive = true };

    private readonly GameServer server;
    private readonly RequestProcessor processor;
    /// <summary>
    /// The key is the full request path. Only the constructor adds entries, so requests read it
    /// without a lock. The content is read from disk for each request, so an edited file shows at
    /// once, but a new one only after a restart.
    /// </summary>
    private readonly Dictionary<string, (string Type, string File)> pages = [];
    private readonly Func<Task<WorldInfo>>? describeWorld;
    private readonly TileFile? map;
    private readonly PackStock packs;

    /// <param name="describeWorld">Null if nobody can join: the place would only tell strangers where the player lives.</param>
    /// <param name="map">Sent in pieces to the games that have joined.</param>
    /// <param name="content">The folder "data". Its web pages are listed once, so that requests are never converted to file paths.</param>
    public WebSite(GameServer server, Func<Task<WorldInfo>>? describeWorld, TileFile? map, string content)
    {
        this.server = server;
        this.describeWorld = describeWorld;
        // Without a world to join there is no map either, so FindPiece returns null and its route
        // answers 404.
        this.map = describeWorld is null ? null : map;
        processor = server.RequestProcessor;
        packs = new PackStock(content);
        AddFolder(News, Path.Combine(content, "news"));
        AddFolder(Pages, Path.Combine(content, "pages"));
    }

    /// <summary>
    /// Order matters, as the catch-all cases come last. A known method with an unknown path gets
    /// 404, and so does the world's path when describeWorld is null; other methods get 405. HEAD is
    /// answered like GET where it is listed, and HttpService leaves out the body. The prefix cases
    /// cut off the route and its slash: "/gatekeeper/abc" passes "abc" to Direct.
    /// </summary>
    public async Task<HttpAnswer> Answer(HttpRequest request) => (request.Method, request.Path) switch
    {
        ("POST", SignIn) => await EnterAccount(request.Body, request.From),
        ("POST", Store) => await Sell(request),
        ("POST", Store + "/products") => await ListProducts(request),
        ("GET" or "HEAD", StaticData) => new(200, "application/gzip", processor.Data.Tables.Document.ToArray()),
        ("GET", var path) when path.StartsWith(Gatekeeper + "/", StringComparison.Ordinal) =>
            await Direct(path[(Gatekeeper.Length + 1)..], request),
        ("GET", World) when describeWorld is not null => HttpAnswer.Json(JsonSerializer.Serialize(await describeWorld())),
        ("GET", var path) when path.StartsWith(Map + "/", StringComparison.Ordinal) => FindPiece(path) is { } piece
            ? new(200, "application/octet-stream", piece)
            : HttpAnswer.NotFound,
        ("GET", Packs) => new(200, Types[".json"], packs.Offers),
        ("GET", var path) when path.StartsWith(Packs + "/", StringComparison.Ordinal) => packs.Find(path[(Packs.Length + 1)..]) is { } pack
            ? new(200, "application/zip", pack) { BytesPerSecond = server.PackSpeed }
            : HttpAnswer.NotFound,
        ("GET" or "HEAD", var path) when pages.TryGetValue(path, out var page) => new(200, page.Type, File.ReadAllBytes(page.File)),
        ("GET" or "HEAD" or "POST", _) => HttpAnswer.NotFound,
        _ => HttpAnswer.Text(405, "Not allowed"),
    };

    /// <summary>Feeds and pages can be requested without their extension.</summary>
    private void AddFolder(string route, string folder)
    {
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
        {
            var extension = Path.GetExtension(file);
            if (!Types.TryGetValue(extension, out var type))
                continue;
            // The file en/feed.json in the news folder becomes "/news/en/feed.json", and below
            // also "/news/en/feed". Windows separators are replaced because request paths use
            // slashes.
            var path = $"{route}/{Path.GetRelativePath(folder, file).Replace('\\', '/')}";
            pages[path] = (type, file);
            if (extension is ".json" or ".html")
                pages[path[..^extension.Length]] = (type, file);
        }
    }

    /// <param name="path">With the id of the map and the number of the piece.</param>
    private byte[]? FindPiece(string path) =>
        map is not null && path.Split('/') is [_, _, var id, var number] && id == map.Id
        && int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var piece)
            ? map.ReadPiece(piece)
            : null;

    /// <summary>The gatekeeper: returns the game server's address for an account id or device id.</summary>
    private async Task<HttpAnswer> Direct(string key, HttpRequest request)
    {
        // An unknown key is not refused here: the client gets the id 0 and still learns the
        // address or the reason for closing.
        var player = await processor.FindPlayerId(key, request.From) ?? 0;
        // Kept in a local, so that the check and the answer use the same state even if maintenance
        // starts or ends meanwhile.
        var closed = server.Maintenance;
        // Maintenance takes precedence, and the server is asked whether it is full only without
        // it. The key is passed on because the result can depend on who asks.
        if (closed is null && await processor.IsFullFor(key, request.From))
            closed = new Maintenance(MaintenanceMessage.Full);
        if (closed is not null)
            return HttpAnswer.Json(JsonSerializer.Serialize(new { Type = 2, closed.Message, EndTime = $"{closed.End:u}", MorvaneId = player }));
        // The client is sent back to the address that it has already reached. The port is added
        // only if it differs from the default, with an IPv6 address then in brackets.
        var port = server.GameEndPoint.Port;
        return HttpAnswer.Json(JsonSerializer.Serialize(new
        {
            Type = 1,
            Address = port == ServerOptions.DefaultGamePort ? $"{request.Reached}" : $"{new IPEndPoint(request.Reached, port)}",
            MorvaneId = player,
        }));
    }

    private async Task<HttpAnswer> EnterAccount(byte[] body, IPAddress from)
    {
        if (Read<SignInForm>(body) is not { Email: { } mail, DeviceId: { } device } || !Accounts.IsMail(mail.Trim()))
            return HttpAnswer.Text(400, "Invalid e-mail address");
        try
        {
            // There are two kinds of refusal: null means that this device may not use the address
            // and gives 403, while a ProtocolException gives 429 with its own message.
            return await processor.SignIn(mail, device, from) is { } account
                ? HttpAnswer.Json(JsonSerializer.Serialize(new { AccountId = account }))
                : HttpAnswer.Text(403, "This address cannot sign in from this device");
        }
        catch (ProtocolException refusal)
        {
            return HttpAnswer.Text(429, refusal.Message);
        }
    }

    /// <summary>Simulates a purchase and returns a signed receipt.</summary>
    private async Task<HttpAnswer> Sell(HttpRequest request) =>
        Read<PurchaseForm>(request.Body) is { Player: { } key, ProductId: { Length: > 0 and < 100 } product } form
        && await processor.FindPlayerId(key, request.From) is { } player
            ? HttpAnswer.Json(processor.Store.Sell(player, product, form.Pending))
            : HttpAnswer.Text(403, "Unknown player or product");

    /// <summary>The player's id at the store, and the price of each product in cents.</summary>
    private async Task<HttpAnswer> ListProducts(HttpRequest request)
    {
        if (Read<PurchaseForm>(request.Body) is not { Player: { } key } || await processor.FindPlayerId(key, request.From) is not { } player)
            return HttpAnswer.Text(403, "Unknown player or product");
        var prices = new Dictionary<string, int>();
        // Joins the two tables: a row with ShopPriceId "a" and InAppPriceId 3 lists "a" with the
        // Amount of price 3. Rows without a matching price are left out, and a repeated
        // ShopPriceId keeps the last one found.
        foreach (var row in processor.Data.Static.InAppPricePerShops)
        {
            if (processor.Data.Static.InAppPrices.Find(price => price.Id == row.InAppPriceId) is { } point)
                prices[row.ShopPriceId] = point.Amount;
        }

        return HttpAnswer.Json(JsonSerializer.Serialize(new { Customer = player, Prices = prices }, Json));
    }

    /// <summary>
    /// An empty body and the JSON literal null give null as well, so callers need just one pattern
    /// to check the form and its fields.
    /// </summary>
    private static T? Read<T>(byte[] body) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(body, Json);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
