/*
 * Runs the game's client against a ScriptedServer on a local port and checks which requests
 * arrive, in which order, and what happens to those left without a response. Switches of the
 * server such as IsSilent, FailsAt, HangsUpAt, Noise and Greeting produce the faults; server.Seen
 * holds the frames that arrived and server.Done counts executed requests by id. ConnectedGame is
 * driven by the test: game.Until ticks the game while it waits, whereas TestWait.Until waits
 * without ticks, so signals stay undelivered. Saved requests outlive game.Restart, so a switch has
 * to be set before the Connect that it should affect.
 */
namespace MorvaneWorld.Tests.Game.Backend;

public class ConnectionTests
{
    [Fact]
    public void Requests_wait_for_the_handshake_and_keep_their_order()
    {
        using var server = new ScriptedServer();
        using var game = new ConnectedGame(server.Port);
        // Both requests are sent before Connect, so they have to wait in the client until the
        // handshake is over.
        game.Worker.SendApiRequest(1, new GetWeatherRequest());
        game.Worker.SendApiRequest(2, new DistanceTraveledRequest(5));
        var answered = new List<long>();
        game.Signals.Subscribe<ApiResponseReceived>(answer => answered.Add(answer.MessageId));

        game.Connect();
        // The third response belongs to a request that the start-up sends by itself. It goes out
        // ahead of the two waiting ones, which is why the last assertion skips the first answer.
        game.Until(() => answered.Count == 3);

        // The frame of the handshake carries no API request, hence null. An API frame ahead of it
        // would mean that a request had overtaken the handshake.
        Assert.Equal(
            [(Channel.AUTHENTICATION, null), (Channel.API, 88), (Channel.API, 67), (Channel.API, 27)],
            server.Seen.Select(frame => (frame.Channel, frame.Request?.MethodId)));
        Assert.Equal([1, 2], answered[1..]);
    }

    [Fact]
    public void Handshake_response_of_an_abandoned_connection_is_ignored()
    {
        var welcome = new AuthenticationMessage { MethodId = AuthenticationMethod.AUTHENTICATE, Result = AuthenticationResult.SUCCESS };
        // The silent server ignores the handshake, but the noise contains a welcome. The client
        // therefore reads a valid response that belongs to a connection it is about to lose.
        using var server = new ScriptedServer { IsSilent = true, Noise = Frame.ToClient(Channel.AUTHENTICATION, welcome) };
        using var game = new ConnectedGame(server.Port);
        var welcomes = 0;
        game.Signals.Subscribe<AuthenticationResponse>(() => welcomes++);
        game.Module.InitializeModule();
        // Without ticks nothing is delivered. When the client reconnects, it has read everything from the first connection.
        TestWait.Until(() => server.Seen.Count == 1);
        // Cleared before the hang-up, or the second connection would bring a welcome of its own
        // and the count below could not tell the two apart.
        server.Noise = [];
        server.HangUp();
        TestWait.Until(() => server.Seen.Count == 2);

        game.Signals.Fire(new TryReconnect());
        // The ticks would deliver the welcome if it were still waiting. It has to be dropped
        // because its connection has been replaced.
        game.Ticks(2);
        Assert.Equal(0, welcomes);

        // Answering the next handshake shows that the subscription works, so the zero above comes
        // from the dropped response and not from a signal that is missing in general.
        server.IsSilent = false;
        game.Signals.Fire(new TryReconnect());
        game.Until(() => game.Module.Initialized);
        Assert.NotEqual(0, welcomes);
    }

    /// <summary>
    /// The production server is older than the game in each case. A testing server that accepts the
    /// game leaves no screen; one that is older as well, or none at all, leads to the screen
    /// "outdated".
    /// </summary>
    [Theory]
    [InlineData(AuthenticationResult.SUCCESS, "")]
    [InlineData(AuthenticationResult.ERROR_VERSION_NEWER, "outdated")]
    [InlineData(null, "outdated")]
    public void Game_that_is_newer_than_its_server_uses_the_testing_server(AuthenticationResult? answerOfTesting, string expected)
    {
        using var production = new ScriptedServer { Greeting = AuthenticationResult.ERROR_VERSION_NEWER };
        // With null, Testing stays null below and the client does not learn of this server, so the
        // default greeting has no influence.
        using var testing = new ScriptedServer { Greeting = answerOfTesting ?? default };
        using var game = new ConnectedGame(ConnectedGame.Settings(production.Port) with
        {
            Testing = answerOfTesting is null ? null : new ServerSettings("127.0.0.1", testing.Port),
        });
        game.Module.InitializeModule();
        game.Until(() => game.Module.Initialized || game.Screens.Count > 0);

        Assert.Equal(expected, string.Join(", ", game.Screens));
    }

    [Fact]
    public void Changes_without_a_response_are_sent_again_until_the_server_has_passed_over_them_three_times()
    {
        // The server leaves request 102 without a response even when it answers others, which is
        // how it passes over a request.
        using var server = new ScriptedServer { FailsAt = 102 };
        using var game = new ConnectedGame(ConnectedGame.Settings(server.Port) with { Production = new ServerSettings("127.0.0.1", server.Port) });
        game.Connect();
        server.IsSilent = true;
        // Request 101 only fetches something and is dropped at a restart, while 102 changes the
        // state of the player and has to be kept.
        game.Worker.SendApiRequest(101, new GetFriendsNotificationsRequest());
        game.Worker.SendApiRequest(102, new DistanceTraveledRequest(5));
        // Killed long before the first retry.
        game.Ticks(50);
        game.Ticks(50);
        // After a kill only what is already in the file survives, so the ticks above must have
        // been enough to save request 102.
        game.Restart(afterKill: true);
        server.IsSilent = false;

        // While its disk is full, the server responds to none of the requests.
        for (var start = 0; start < 5; start++)
        {
            game.Connect();
            Assert.Equal((false, true), (game.Unanswered.IsFromLastStart(101), game.Unanswered.IsFromLastStart(102)));
            game.Restart();
        }

        for (var start = 0; start < 4; start++)
        {
            game.Connect();
            // Starts 0, 1 and 2 still find request 102. Each of them ends with a later request
            // answered and 102 not, so at start 3 it has been passed over three times and is gone.
            Assert.Equal(start < 3, game.Unanswered.IsFromLastStart(102));
            // The answer to a later request makes this start count. Without it, the loop would
            // behave like the one above and 102 would stay forever.
            Ask(game, 200 + start);
            game.Restart();
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Deletion_of_the_player_drops_their_requests_only_if_the_server_has_confirmed_it(bool isConfirmed)
    {
        using var server = new ScriptedServer();
        using var game = new ConnectedGame(server.Port);
        game.Connect();
        server.IsSilent = true;
        game.Worker.SendApiRequest(5, new AddGoldRequest(1000));
        game.Worker.SendApiRequest(6, new AccountDeleteRequest());
        // The requests go out in order, so when 6 has arrived, 5 has too. Both stay without a
        // response because the server is silent.
        game.Until(() => server.Seen.Any(frame => frame.Request?.Id == 6));
        // Stands for the confirmation that the silent server does not give. Without it the client
        // cannot know whether the player still exists and has to keep request 5.
        if (isConfirmed)
            game.Unanswered.OnPlayerDeleted();
        game.Restart();
        server.IsSilent = false;
        game.Connect();
        // Request 7 follows the saved ones, so once it is answered, a repeated 5 has had its turn.
        Ask(game, 7);

        // Request 6 is missing in both cases: the deletion itself is not executed after the
        // restart, even if it was not confirmed.
        Assert.Equal(isConfirmed ? [7] : [5, 7], server.Done.Keys.Where(id => id is >= 5 and <= 7).Order());
    }

    [Fact]
    public void Saved_request_that_ends_each_connection_keeps_nobody_from_playing_for_more_than_three_starts()
    {
        // The server closes the connection when request 5 arrives. As requests keep their order, 6
        // is stuck behind it until 5 is given up.
        using var server = new ScriptedServer { HangsUpAt = 5 };
        using var game = new ConnectedGame(server.Port);
        game.Connect();
        game.Worker.SendApiRequest(5, new AddGoldRequest(1000));
        game.Worker.SendApiRequest(6, new AddGoldRequest(1000));
        for (var start = 0; start < 3; start++)
        {
            game.Restart();
            game.Connect();
            Assert.True(game.Unanswered.IsFromLastStart(5));
            var connections = server.Accepted;
            // At least six more connections within one start. They must not use up the three
            // attempts, which are counted by starts and not by connections.
            game.Until(() => server.Accepted > connections + 5);
        }

        // The fourth start gives up request 5, and only then does 6 reach the server.
        game.Restart();
        game.Connect();
        game.Until(() => server.Done.ContainsKey(6));
        Assert.False(game.Unanswered.IsFromLastStart(5));
    }

    /// <summary>
    /// Counterpart of the previous test: here the connection breaks once in each start and then
    /// holds. Four such starts are one more than the three after which the other request is
    /// dropped, yet this one has to survive.
    /// </summary>
    [Fact]
    public void Saved_request_survives_connections_that_break_soon_at_each_start()
    {
        using var server = new ScriptedServer { FailsAt = 5 };
        using var game = new ConnectedGame(server.Port);
        game.Connect();
        game.Worker.SendApiRequest(5, new AddGoldRequest(1000));
        for (var start = 0; start < 4; start++)
        {
            game.Restart();
            game.Connect();
            server.HangUp();
            // Waiting for the pause first makes sure that the client has noticed the break.
            // Otherwise the next line could succeed on the old connection, before any reconnect.
            game.Until(() => game.Worker.IsPaused);
            game.Until(() => !game.Worker.IsPaused);
        }

        // Request 5 can be executed from now on, which shows that it was still saved and not just
        // marked as present.
        server.FailsAt = 0;
        game.Restart();
        game.Connect();
        game.Until(() => server.Done.ContainsKey(5));
    }

    [Fact]
    public void Requests_to_the_testing_server_are_never_sent_to_the_other_one()
    {
        // The older production server sends the client to the testing server, which leaves request
        // 5 unanswered. It is therefore saved as a request to the testing server.
        using var production = new ScriptedServer { Greeting = AuthenticationResult.ERROR_VERSION_NEWER };
        using var testing = new ScriptedServer { FailsAt = 5 };
        using var game = new ConnectedGame(ConnectedGame.Settings(production.Port) with { Testing = new ServerSettings("127.0.0.1", testing.Port) });
        game.Connect();
        game.Worker.SendApiRequest(5, new AddGoldRequest(1000));
        game.Restart();

        // Now production accepts the game, so this start stays there. Request 5 must remain in its
        // file without being sent.
        production.Greeting = AuthenticationResult.SUCCESS;
        game.Connect();
        Ask(game, 6);
        game.Restart();
        // The intersection leaves out requests of the start-up. A 5 in the result would be gold of
        // the testing server added on the other one.
        Assert.Equal([6], production.Done.Keys.Intersect([5L, 6]));

        // Back on the testing server, request 5 has to be found again. The start on production in
        // between must not have deleted it.
        production.Greeting = AuthenticationResult.ERROR_VERSION_NEWER;
        testing.FailsAt = 0;
        game.Connect();
        game.Until(() => testing.Done.ContainsKey(5));
    }

    [Theory]
    [InlineData(-400)]
    [InlineData(400)]
    public void Requests_are_sent_again_whatever_the_clock_shows(int days)
    {
        using var server = new ScriptedServer { FailsAt = 5 };
        using var game = new ConnectedGame(server.Port);
        game.Connect();
        game.Worker.SendApiRequest(5, new AddGoldRequest(1000));
        game.Restart();
        server.FailsAt = 0;
        // The clock jumps while the request is only in the file: 400 days are 34,560,000 seconds,
        // backwards or forwards. The age of a request must not decide whether it is sent.
        game.LinuxSeconds += days * 24 * 3600;
        game.Connect();
        game.Until(() => server.Done.ContainsKey(5));
    }

    /// <summary>The server forgets a response then, and would execute the request again if the game was killed.</summary>
    [Fact]
    public void Response_is_acknowledged_when_its_request_is_not_in_the_file_any_more()
    {
        using var server = new ScriptedServer { FailsAt = 5 };
        using var game = new ConnectedGame(server.Port);
        game.Connect();
        game.Worker.SendApiRequest(5, new AddGoldRequest(1000));
        game.Restart();
        server.FailsAt = 0;
        game.Connect();
        Ask(game, 6);
        // The condition sends a ping at each check, because an acknowledgement only travels as
        // part of a request. The one for 5 may appear only after the file was written without it.
        game.Until(() =>
        {
            game.Worker.SendPing();
            return server.Seen.Any(seen => seen.Request?.Received.Contains(5) == true);
        });

        // The acknowledgement has arrived by now, so the file must already be without requests.
        // The reverse order would let a killed game repeat a request that the server has
        // forgotten.
        Assert.False(game.HasSavedRequests);
    }

    [Fact]
    public void Every_saved_request_can_be_read_again_unless_it_is_damaged()
    {
        using var folder = new TestFolder();
        // Takes the methods that change something, as fetches are not saved, and numbers them from
        // 0. A new method in the catalogue is thus tested without a change here.
        var methods = MethodCatalogue.All.Where(entry => entry is { HasRequest: true, IsFetch: false }).Select((entry, index) =>
            new UnansweredRequest(index, Frame.ToServer(
                Channel.API, new ApiMessage { Type = ApiMessageType.REQUEST, Received = [1, 2], Id = index, MethodId = (int)entry.Method },
                Wire.Serialize(entry.NewRequest()).Unread))).ToArray();
        // One byte is cut off the end of the frame. The damaged request is written first, so
        // reading must go on after it instead of giving up the rest of the file.
        var damaged = methods[0] with { Id = 1000, Frame = methods[0].Frame[..^1] };
        var file = folder.File("requests");
        new UnansweredRequestFiles().Keep(file, [damaged, .. methods]);

        Assert.Equal(methods.Select(request => request.Id), new UnansweredRequestFiles().Find(file).Select(request => request.Id));
    }

    [Fact]
    public void Client_waits_before_it_reconnects_to_a_server_that_soon_closes_the_connection()
    {
        using var server = new ScriptedServer { HangsUpAt = 5 };
        // With pauses of a minute, a second connection within the 200 ms below can only come from
        // a client that skips the pause.
        using var game = new ConnectedGame(ConnectedGame.Settings(server.Port) with { MaxReconnectPause = TimeSpan.FromMinutes(1), ReconnectPause = TimeSpan.FromMinutes(1) });
        game.Connect();
        game.Worker.SendApiRequest(5, new AddGoldRequest(1000));
        game.Until(() => game.Worker.IsPaused);
        // Real time has to pass here. A count taken at once would also be 1 if the client were
        // just about to reconnect.
        Thread.Sleep(200);

        Assert.Equal(1, server.Accepted);
    }

    [Fact]
    public void Requests_are_saved_only_if_the_response_is_late()
    {
        using var game = new ConnectedGame(port: 1);
        // The game is not connected in this test, so the requests of the player have to be loaded
        // by hand before any can be added.
        game.Unanswered.Load(game.GetHashedId(), isTesting: false);
        var saved = new List<bool>();
        // Each check finds one open request, but a different one each time. None of them is open
        // at two checks in a row, so nothing is written.
        for (var id = 1; id <= 3; id++)
        {
            game.Unanswered.Add(id, new DistanceTraveledRequest(5), [1]);
            Check();
            game.Unanswered.Answered(id);
        }

        // Request 4 is new at the first check and late at the second, which saves it. The third
        // check comes after the response and empties the file, giving false, true, false.
        game.Unanswered.Add(4, new DistanceTraveledRequest(5), [1]);
        Check();
        Check();
        game.Unanswered.Answered(4);
        Check();

        Assert.Equal([false, false, false, false, true, false], saved);

        void Check()
        {
            game.Unanswered.SaveDelayed(isConnected: true);
            saved.Add(game.HasSavedRequests);
        }
    }

    [Fact]
    public void Late_handshake_response_releases_no_requests_into_the_next_connection()
    {
        using var server = new ScriptedServer();
        using var game = new ConnectedGame(server.Port);
        game.Connect();
        // The id of the request that completed the handshake of this start. Single also makes sure
        // that the start sent just one of them.
        var earlier = server.Seen.Single(frame => frame.Request?.MethodId == (int)Method.LoadCells).Request!.Id;
        server.IsSilent = true;
        game.Worker.Reconnect();
        // The new connection waits for the response to this request. Unpause must compare ids,
        // since the earlier response would otherwise release the requests too soon.
        game.Worker.WriteLoadCells([1]);

        Assert.False(game.Worker.Unpause(earlier));
        Assert.True(game.Worker.IsPaused);
    }

    /// <summary>
    /// A ping or the loading of cells is not retried when it gets lost, so an acknowledgement in it
    /// may be lost as well. It is repeated until a request that is retried carries it.
    /// </summary>
    [Fact]
    public void Acknowledgements_are_repeated_until_they_are_part_of_a_request_that_is_retried()
    {
        using var server = new ScriptedServer();
        using var game = new ConnectedGame(server.Port);
        game.Connect();
        game.Worker.MarkResponseReceived(5);
        game.Worker.SendPing();
        game.Worker.WriteLoadCells([1]);
        game.Worker.SendApiRequest(6, new GetWeatherRequest());
        game.Worker.SendApiRequest(7, new GetWeatherRequest());
        TestWait.Until(() => server.Done.ContainsKey(7));

        var acknowledging = server.Seen.Where(frame => frame.Request?.Received.Contains(5) == true).Select(frame => frame.Request!);
        // Two weather requests were sent but one is expected: 6 carries the acknowledgement for
        // good, so 7 has none. The methods are sorted by their number, and the expected list has
        // to follow that order.
        Assert.Equal(
            [(int)Method.GetWeather, (int)Method.LoadCells, (int)Method.Ping], acknowledging.Select(request => request.MethodId).Order());
    }

    [Fact]
    public void Responses_are_acknowledged_in_the_order_of_their_arrival()
    {
        using var server = new ScriptedServer();
        using var game = new ConnectedGame(server.Port);
        game.Connect();
        for (var request = 1; request <= 2; request++)
        {
            // The ids fall, 999 to 995 and then 1999 to 1995, so an implementation that sorts them
            // or keeps them in a sorted set would fail.
            for (var id = 1; id <= 5; id++)
                game.Worker.MarkResponseReceived(1000 * request - id);
            game.Worker.SendApiRequest(request, new GetWeatherRequest());
        }

        TestWait.Until(() => server.Done.ContainsKey(2));
        // A ping may contain them too.
        Assert.Equal(
            [999L, 998, 997, 996, 995, 1999, 1998, 1997, 1996, 1995],
            server.Seen.SelectMany(frame => frame.Request?.Received ?? []).Where(id => id is > 900 and < 2000).Distinct());
    }

    [Fact]
    public void Responses_are_acknowledged_in_order_although_the_request_of_the_first_is_still_in_the_file()
    {
        using var server = new ScriptedServer { FailsAt = 5 };
        using var game = new ConnectedGame(server.Port);
        game.Connect();
        game.Worker.SendApiRequest(5, new AddGoldRequest(1000));
        // Request 5 is now in the file, and its response may not be acknowledged until the file
        // was written again without it.
        game.Unanswered.Save();
        game.Worker.MarkResponseReceived(5);
        game.Worker.MarkResponseReceived(6);
        // Sent while 5 is still in the file. If this request told the server about 6 alone, 6
        // would come first in the list below.
        game.Worker.SendApiRequest(7, new GetWeatherRequest());
        // Writes the file without request 5, which frees the acknowledgements of 5 and 6 for
        // request 8.
        game.Unanswered.Save();
        game.Worker.SendApiRequest(8, new GetWeatherRequest());

        TestWait.Until(() => server.Done.ContainsKey(8));
        Assert.Equal([5L, 6], server.Seen.SelectMany(frame => frame.Request?.Received ?? []).Where(id => id is 5 or 6).Distinct());
    }

    [Fact]
    public void Response_is_not_acknowledged_while_the_disk_refuses_to_remove_its_request()
    {
        using var server = new ScriptedServer { FailsAt = 5 };
        using var game = new ConnectedGame(server.Port);
        game.Connect();
        game.Worker.SendApiRequest(5, new AddGoldRequest(1000));
        game.Unanswered.Save();
        // A directory at the path where a file is needed makes the saving fail, on any system and
        // without special rights.
        var obstacle = UnansweredRequestFiles.FileOf(new DataFolder(game.Folder), game.GetHashedId(), isTesting: false) + ".previous";
        Directory.CreateDirectory(obstacle);
        game.Worker.MarkResponseReceived(5);
        game.Unanswered.Save();
        // The save above has failed, so request 5 is still in the file and this request must not
        // acknowledge it.
        game.Worker.SendApiRequest(6, new GetWeatherRequest());
        Directory.Delete(obstacle);
        // The failed save has to be made up for here, although no request was added or answered
        // since.
        game.Unanswered.SaveDelayed(isConnected: true);
        game.Worker.SendApiRequest(7, new GetWeatherRequest());

        TestWait.Until(() => server.Done.ContainsKey(7));
        Assert.Equal([7], server.Seen.Where(frame => frame.Request?.Received.Contains(5) == true).Select(frame => frame.Request!.Id));
    }

    /// <summary>After days without a connection, thousands of responses arrive at once, and the server refuses long requests.</summary>
    [Fact]
    public void Many_acknowledgements_are_sent_with_several_requests()
    {
        using var server = new ScriptedServer();
        using var game = new ConnectedGame(server.Port);
        game.Connect();
        for (var id = 1000; id < 6000; id++)
            game.Worker.MarkResponseReceived(id);
        // 5000 acknowledgements with at most 2000 in a request need at least three requests; six
        // leave some room.
        for (var id = 1; id <= 6; id++)
            game.Worker.SendApiRequest(id, new GetWeatherRequest());
        TestWait.Until(() => server.Done.ContainsKey(6));

        var received = server.Seen.Select(frame => frame.Request?.Received ?? []).ToList();
        Assert.All(received, some => Assert.InRange(some.Count, 0, 2000));
        // Counted without removing duplicates, so each acknowledgement must be sent exactly once.
        // A lost one gives less than 5000 and a repeated one more.
        Assert.Equal(5000, received.SelectMany(some => some).Count(id => id is >= 1000 and < 6000));
    }

    [Fact]
    public void Next_request_acknowledges_received_responses()
    {
        using var server = new ScriptedServer();
        using var game = new ConnectedGame(server.Port);
        game.Connect();
        for (var id = 1; id <= 3; id++)
        {
            var received = false;
            // Disposed at the end of each round, so that an earlier subscription does not go on
            // setting its own variable.
            using var waiting = game.Signals.Subscribe<MethodMessage<GetWeatherResponse>>(_ => received = true);
            game.Worker.SendApiRequest(id, new GetWeatherRequest());
            game.Until(() => received);
        }

        var requests = server.Seen.Where(frame => frame.Request is not null).Select(frame => frame.Request!).ToArray();
        // The start-up sends other requests meanwhile, so the acknowledgement may be part of any request up to the next one.
        Assert.Equal([1L], ToldBy(2).Intersect([1L, 2, 3]));
        Assert.Equal([1L, 2], ToldBy(3).Intersect([1L, 2, 3]));

        // Collects what the server was told up to and including the request with this id. Single
        // fails if that request was sent more than once.
        IEnumerable<long> ToldBy(long id) => requests.TakeWhile(request => request.Id != id)
            .Append(requests.Single(request => request.Id == id)).SelectMany(request => request.Received);
    }

    [Fact]
    public void Purchases_are_made_once_although_a_third_of_all_messages_is_lost()
    {
        using var server = new ScriptedServer { Loses = 3 };
        using var game = new ConnectedGame(server.Port);
        // Counts the responses delivered for each request, because a purchase that is reported
        // twice to the game is as wrong as one that is lost.
        var bought = new Dictionary<long, int>();
        game.Signals.Subscribe<MethodMessage<BuyShopBundleResponse>>(answer =>
            bought[answer.Id] = bought.GetValueOrDefault(answer.Id) + 1);
        game.Connect();
        for (var id = 1; id <= 1000; id++)
            game.Worker.SendApiRequest(id, new BuyShopBundleRequest(id, 0));

        game.Until(() => bought.Count == 1000, ticksAtATime: 50);
        // Leaves time for late repetitions, which could deliver a second response after each
        // purchase has had its first.
        game.Ticks(200);

        Assert.All(bought.Values, times => Assert.Equal(1, times));
        // The value in Done is the number of executions. A lost response makes the client send the
        // purchase again, and the server must recognise it instead of selling twice.
        Assert.Equal(Enumerable.Range(1, 1000).Select(id => (long)id),
            server.Done.Where(done => done.Key is > 0 and <= 1000 && done.Value == 1).Select(done => done.Key).Order());
    }

    [Fact]
    public void Input_is_blocked_while_the_server_is_unavailable()
    {
        var server = new ScriptedServer();
        using var game = new ConnectedGame(server.Port);
        var blocked = new List<bool>();
        var pending = false;
        game.Signals.Subscribe<BlockInput>(_ => blocked.Add(true));
        game.Signals.Subscribe<UnblockInput>(_ => blocked.Add(false));
        game.Signals.Subscribe<ShowPendingIndicator>(_ => pending = true);
        game.Signals.Subscribe<HidePendingIndicator>(_ => pending = false);
        game.Connect();
        game.Ticks(1);

        // Read before the server is disposed, as its successor has to listen on the same port for
        // the client to find it.
        var port = server.Port;
        server.Dispose();
        game.Until(() => pending);
        var answered = false;
        game.Signals.Subscribe<MethodMessage<GetWeatherResponse>>(_ => answered = true);
        game.Worker.SendApiRequest(1, new GetWeatherRequest());
        game.Ticks(1000);
        // The start-up unblocks the input once, and the loss of the server blocks it once. A
        // thousand ticks of failed attempts must not add further signals.
        Assert.Equal([false, true], blocked);

        using var again = new ScriptedServer(port);
        game.Until(() => answered && !pending);
        Assert.Equal([false, true, false], blocked);
        Assert.Empty(game.Screens);
    }

    [Fact]
    public void Unanswered_requests_are_repeated_in_order_after_a_reconnect()
    {
        using var server = new ScriptedServer();
        using var game = new ConnectedGame(server.Port);
        game.Connect();
        server.IsSilent = true;
        game.Worker.SendApiRequest(1, new GetWeatherRequest());
        game.Worker.SendApiRequest(2, new GetWeatherRequest());
        game.Until(() => server.Seen.Any(frame => frame.Request?.Id == 2));

        server.IsSilent = false;
        server.HangUp();
        game.Until(() => game.Worker.IsPaused);
        // Sent while the connection is paused, so it has to line up behind the two that are
        // repeated.
        game.Worker.SendApiRequest(3, new GetWeatherRequest());
        game.Until(() => server.Done.ContainsKey(3));

        // Requests 1 and 2 appear on the old connection and again on the new one, then 3 once. Ids
        // of 0 or less and those of other requests are filtered out.
        Assert.Equal([1, 2, 1, 2, 3], server.Seen.Select(frame => frame.Request?.Id ?? 0).Where(id => id is > 0 and < 4));
    }

    [Fact]
    public void Missing_server_is_reported_after_four_attempts_and_the_start_continues_later()
    {
        int port;
        // Disposed at once: this yields a port that was free a moment ago and on which nobody
        // listens.
        using (var gone = new ScriptedServer())
            port = gone.Port;
        using var game = new ConnectedGame(port);
        NetworkError? error = null;
        game.Signals.Subscribe<NetworkError>(signal => error = signal);
        game.Module.InitializeModule();
        // The error is due on tick 1200 exactly, so one tick less must not show it.
        game.Ticks(1199);
        Assert.Null(error);
        game.Ticks(1);
        Assert.Equal(NetworkErrorCode.NetforgeResponseTimeout, error?.Code);
        Assert.Equal(["timeout"], game.Screens);
        // The client goes on trying, but the screen must not be opened a second time.
        game.Ticks(1000);
        Assert.Equal(["timeout"], game.Screens);

        using var server = new ScriptedServer(port);
        game.Until(() => game.Module.Initialized);
        Assert.Empty(game.Screens);
    }

    [Theory]
    [InlineData(AuthenticationResult.ERROR_VERSION_MISMATCH, "update")]
    [InlineData(AuthenticationResult.ERROR_LOGIN_FAILED, "account")]
    public void Refused_client_shows_the_reason_and_does_not_reconnect(AuthenticationResult result, string screen)
    {
        using var server = new ScriptedServer { Greeting = result };
        using var game = new ConnectedGame(server.Port);
        game.Module.InitializeModule();
        game.Until(() => game.Screens.Count > 0);
        game.Until(() => game.Worker.Completion.IsCompleted);
        // More ticks than the 1200 in which a missing server is reported, so a client that still
        // tried to connect would show up in the screens or in the number of connections.
        game.Ticks(1500);
        Assert.Equal([screen], game.Screens);
        Assert.Equal(1, server.Accepted);
    }

    [Fact]
    public void Client_newer_than_the_server_uses_the_testing_servers()
    {
        using var production = new ScriptedServer { Greeting = AuthenticationResult.ERROR_VERSION_NEWER };
        using var testing = new ScriptedServer();
        using var game = new ConnectedGame(ConnectedGame.Settings(production.Port) with { Testing = new ServerSettings("127.0.0.1", testing.Port) });
        game.Connect();
        // The choice of the testing server has to survive a reconnect. Asking production again
        // would raise its count to 2.
        game.Worker.Reconnect();
        game.Until(() => testing.Accepted == 2 && !game.Worker.IsPaused);
        Assert.Equal(1, production.Accepted);
    }

    [Fact]
    public void Repeated_starts_and_stops_leave_no_open_connections()
    {
        using var server = new ScriptedServer();
        using var game = new ConnectedGame(server.Port);
        for (var i = 0; i < 100; i++)
        {
            game.Worker.Start(0);
            // In 34 of the 100 rounds the server has an open connection before the stop. The
            // others stop at once, possibly in the middle of connecting.
            if (i % 3 == 0)
                game.Until(() => server.Open > 0);
            game.Worker.Stop();
        }

        game.Until(() => game.Worker.Completion.IsCompleted && server.Open == 0);
        Assert.True(game.Worker.IsPaused);
    }

    [Fact]
    public void Invalid_data_from_the_server_causes_a_reconnect()
    {
        using var server = new ScriptedServer { Noise = "HTTP/1.1 400 Bad Request\r\n\r\n"u8.ToArray() };
        using var game = new ConnectedGame(server.Port);
        game.Module.InitializeModule();
        // A third connection shows that the client neither gives up nor keeps reading data that is
        // no frame.
        game.Until(() => server.Accepted > 2);
        server.Noise = [];
        game.Until(() => game.Module.Initialized);
    }

    /// <summary>Otherwise a server could fill the memory with them.</summary>
    [Fact]
    public void Responses_are_read_only_as_fast_as_the_game_handles_them()
    {
        using var server = new ScriptedServer
        {
            Noise =
            [
                .. Enumerable.Range(1, 5000).SelectMany(id => Frame.ToClient(
                    Channel.API, new ApiMessage { Type = ApiMessageType.RESPONSE, Id = id, MethodId = (int)Method.Ping })),
            ],
        };
        using var game = new ConnectedGame(server.Port);
        var delivered = 0;
        var most = 0;
        game.Signals.Subscribe<MethodMessage<PingResponse>>(() => delivered++);
        game.Module.InitializeModule();
        // The condition runs between ticks and has a side effect: it notes how many responses came
        // since the last check and starts counting anew.
        game.Until(() =>
        {
            most = Math.Max(most, delivered);
            delivered = 0;
            return game.Module.Initialized;
        });

        // The lower limit proves that responses were delivered at all; the upper one that 5000
        // waiting responses are spread over many checks.
        Assert.InRange(most, 1, 32);
    }

    [Fact]
    public void Static_data_request_is_repeated_until_answered()
    {
        using var server = new ScriptedServer();
        using var game = new ConnectedGame(server.Port);
        game.Connect();
        var address = "";
        var repeats = false;
        game.Signals.Subscribe<GetStaticDataUrlResponse>(answer => address = answer.StaticDataUrl);
        game.Signals.Subscribe<ShowPendingIndicator>(_ => repeats = true);
        game.Signals.Subscribe<HidePendingIndicator>(_ => repeats = false);
        server.IsSilent = true;
        game.Worker.SendStaticGameDataRequest(new GetStaticDataUrlRequest());
        // The first request has arrived at a silent server, so the address below can only be the
        // answer to a repetition.
        game.Until(() => server.Seen.Any(frame => frame.Channel == Channel.STATIC_GAME_DATA));
        server.IsSilent = false;
        game.Until(() => address == "http://here/", ticksAtATime: 50);
        // Without the repetitions having ended, the pending indicator would be shown again during
        // these ticks.
        game.Ticks(500);
        Assert.False(repeats);
        Assert.False(game.HasOpenMeasurements());
    }

    /// <summary>
    /// Sends a harmless request and ticks until its own response arrives; the id must be unused in
    /// the test. Answered requests after an unanswered one are what lets the server pass over the
    /// latter.
    /// </summary>
    private static void Ask(ConnectedGame game, long id)
    {
        var isAnswered = false;
        using var waiting = game.Signals.Subscribe<MethodMessage<GetWeatherResponse>>(answer => isAnswered |= answer.Id == id);
        game.Worker.SendApiRequest(id, new GetWeatherRequest());
        game.Until(() => isAnswered);
    }
}
