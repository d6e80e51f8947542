/*
 * Checks that connections are opened without delay, stray exceptions, a system proxy or unlimited
 * responses. All servers are sockets or small web servers on the local machine, so the outcome
 * does not depend on a network. Two of the tests change state shared by the whole process, an
 * event and the default proxy, and undo it in a finally block.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace MorvaneWorld.Tests.Game.Platform;

public sealed class DirectConnectionTests
{
    [Fact]
    public async Task Address_that_never_answers_delays_no_other()
    {
        var cancellation = TestContext.Current.CancellationToken;
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        using var open = new TcpListener(IPAddress.Loopback, 0);
        // With a full queue, the system ignores further connections.
        silent.Start(0);
        using var queued = new TcpClient();
        await queued.ConnectAsync((IPEndPoint)silent.LocalEndpoint, cancellation);
        open.Start();

        // The silent address comes first, so trying one after the other would run into the time
        // limit.
        using var socket = await DirectConnection.OpenFirst([(IPEndPoint)silent.LocalEndpoint, (IPEndPoint)open.LocalEndpoint], cancellation)
            .WaitAsync(TestWait.Limit, cancellation);

        Assert.Equal(open.LocalEndpoint, socket.RemoteEndPoint);
    }

    /// <summary>The log would call them faults of the game.</summary>
    [Fact]
    public async Task Failed_attempts_leave_no_unobserved_exceptions()
    {
        // Bound but not listening, the socket reserves a port that refuses connections.
        using var bound = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        bound.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        var refusing = (IPEndPoint)bound.LocalEndPoint!;
        // The event is raised on the finalizer thread, hence a collection that bears access from
        // several threads.
        var unobserved = new ConcurrentQueue<string>();
        void Note(object? sender, UnobservedTaskExceptionEventArgs e) => unobserved.Enqueue($"{e.Exception}");
        TaskScheduler.UnobservedTaskException += Note;
        try
        {
            // The last ones may still be in use when garbage is collected.
            for (var i = 0; i < 10; i++)
                await Assert.ThrowsAsync<SocketException>(
                    () => DirectConnection.OpenFirst([refusing, refusing], TestContext.Current.CancellationToken));
            // An exception counts as unobserved only when its task is finalized, so both steps are
            // needed before the check.
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
        finally
        {
            TaskScheduler.UnobservedTaskException -= Note;
        }

        // Tests running at the same time may cause exceptions of their own; only those that
        // mention this class count.
        Assert.DoesNotContain(unobserved, exception => exception.Contains(nameof(DirectConnection)));
    }

    [Fact]
    public async Task No_request_is_sent_to_the_proxy_of_the_system()
    {
        using var web = new SmallWebServer();
        using var proxy = new SmallWebServer();
        web.Answer("/", "200 OK", "direct"u8.ToArray());
        // A proxy is asked for the full address instead of a path, so this answer would be
        // returned if the client used it.
        proxy.Answer($"{web.Address}", "200 OK", "by proxy"u8.ToArray());
        var before = HttpClient.DefaultProxy;
        // Other tests run at the same time.
        HttpClient.DefaultProxy = new ProxyFor(web.Address, proxy.Address);
        try
        {
            using var http = DirectConnection.NewHttpClient(TestWait.Limit);
            Assert.Equal("direct", await http.GetStringAsync(web.Address, TestContext.Current.CancellationToken));
        }
        finally
        {
            HttpClient.DefaultProxy = before;
        }
    }

    [Fact]
    public async Task Response_that_never_ends_is_refused()
    {
        using var web = new SmallWebServer();
        // The body does end, but it exceeds what the client accepts. The type of the exception
        // matters: a timeout would raise TaskCanceledException instead.
        web.Answer("/", "200 OK", new byte[10_000_000]);
        using var http = DirectConnection.NewHttpClient(TestWait.Limit);

        await Assert.ThrowsAsync<HttpRequestException>(() => http.GetAsync(web.Address, TestContext.Current.CancellationToken));
    }

    private sealed class ProxyFor(Uri target, Uri proxy) : IWebProxy
    {
        public ICredentials? Credentials { get; set; }

        public Uri? GetProxy(Uri destination) => proxy;

        /// <summary>
        /// Other hosts bypass the proxy, so requests of tests running in parallel are not diverted.
        /// </summary>
        public bool IsBypassed(Uri host) => host != target;
    }
}
