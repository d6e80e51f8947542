using System.Net.Sockets;
using MorvaneWorld.Server.Players;

namespace MorvaneWorld.Server.Services;

/// <summary>
/// The connection of one client: a handshake, then requests, which are executed in order. Responses are sent before many of them wait, so
/// that a client that does not receive cannot pile them up.
/// </summary>
internal sealed class GameConnection(Connection connection, GameService service, RequestProcessor processor, CancellationToken stopping) : IDisposable
{
    private static readonly TimeSpan HandshakeLimit = TimeSpan.FromSeconds(10);

    /// <summary>
    /// A client repeats its request when it has reconnected, so this delay limits the rate while the disk refuses writes. It must be longer than
    /// two seconds: a client gives up a request at which the server closes the connection earlier.
    /// </summary>
    private static readonly TimeSpan StorageRetryDelay = TimeSpan.FromSeconds(3);

    private readonly FrameReader frames = new(fromClient: true) { MaxPayload = Limits.Handshake };
    private readonly MemoryStream answers = new();

    /// <summary>Ends the connection when the client sends no complete frame, or does not receive, for too long.</summary>
    private readonly CancellationTokenSource timeout = CancellationTokenSource.CreateLinkedTokenSource(stopping);

    /// <summary>Completes when everything is on the disk that the collected answers tell.</summary>
    private Task saved = Task.CompletedTask;

    private Stream stream = Stream.Null;
    private Sender? player;

    public void Dispose()
    {
        stream.Dispose();
        timeout.Dispose();
        answers.Dispose();
    }

    public async Task Run()
    {
        timeout.CancelAfter(HandshakeLimit);
        stream = service.Encryption is { } encryption
            ? await encryption.Open(connection, timeout.Token)
            : new NetworkStream(connection.Socket);
        try
        {
            await Serve();
        }
        catch (StorageException)
        {
            await Task.Delay(StorageRetryDelay, stopping);
        }
        finally
        {
            if (player is { } known)
                await processor.Disconnect(known.Player);
        }
    }

    private async Task Serve()
    {
        try
        {
            while (await Receive())
                await Send();
        }
        catch (ProtocolException e)
        {
            service.Log($"Protocol error: {Shorten(e.Message)}");
        }
        finally
        {
            // Earlier requests of the same packet were executed, and after an account deletion the client could not retry them. If the disk has
            // failed, this tells it.
            await Send();
        }
    }

    /// <summary>Some messages contain the whole invalid input.</summary>
    private static string Shorten(string text) => text.Length > 200 ? text[..200] : text;

    /// <summary>Receives one packet and handles its frames. Returns false at the end of the connection.</summary>
    private async Task<bool> Receive()
    {
        var received = await stream.ReadAsync(frames.FreeSpace, timeout.Token);
        if (received == 0)
            return false;
        frames.Received(received);
        while (frames.TryDeserialize(out var frame))
        {
            if (player is { } known)
                answers.Write(await Answer(known, frame));
            else if (service.IsClosed || !await Enter(frame))
                return false;
            timeout.CancelAfter(service.SilenceLimit);
            if (answers.Length > Limits.UnsentResponses)
                await Send();
        }

        return true;
    }

    /// <summary>Handles the first frame. Returns false if the client is refused.</summary>
    private async Task<bool> Enter(Frame frame)
    {
        (player, var result) = await Authenticate(ReadHandshake(frame));
        answers.Write(
            Frame.ToClient(Channel.AUTHENTICATION, new AuthenticationMessage { MethodId = AuthenticationMethod.AUTHENTICATE, Result = result }));
        if (player is null)
            await Send();
        frames.MaxPayload = Limits.Request;
        connection.Player = player?.Player ?? 0;
        return player is not null;
    }

    private static AuthenticationRequest ReadHandshake(Frame frame)
    {
        try
        {
            if (frame.Channel == Channel.AUTHENTICATION
                && Wire.Read(frame.Payload, new AuthenticationRequest()) is { MethodId: AuthenticationMethod.AUTHENTICATE } request)
                return request;
        }
        catch (ProtocolException)
        {
            // Its message contains bytes of the frame, which can belong to the client's secret device id.
            throw new ProtocolException("The authentication is malformed");
        }

        throw new ProtocolException($"The first frame is on channel {frame.Channel}, not an authentication");
    }

    /// <summary>If no player is returned, the result tells the reason.</summary>
    private async Task<(Sender? Player, AuthenticationResult Result)> Authenticate(AuthenticationRequest request)
    {
        if (request.ApiVersion != GameVersion.Current)
            return (null, request.ApiVersion < GameVersion.Current
                ? AuthenticationResult.ERROR_VERSION_MISMATCH
                : AuthenticationResult.ERROR_VERSION_NEWER);
        return await processor.Connect(request.DeviceId, request.AccountId, connection.From) is { } entered
            ? (entered, AuthenticationResult.SUCCESS)
            : (null, AuthenticationResult.ERROR_LOGIN_FAILED);
    }

    private async Task<byte[]> Answer(Sender from, Frame frame)
    {
        switch (frame.Channel)
        {
            case Channel.API:
                var envelope = Wire.Read(frame.Payload, new ApiMessage());
                if (RequestProcessor.FindMethod(envelope) is null)
                    service.Log($"Refused the unknown request method {envelope.MethodId}");
                var (answer, changes) = await processor.Execute(from, envelope, frame.Payload, connection.Closing);
                saved = Task.WhenAll(saved, changes);
                return answer;
            case Channel.STATIC_GAME_DATA:
                var request = Wire.Read(frame.Payload, new StaticGameDataRequest());
                return Frame.ToClient(Channel.STATIC_GAME_DATA, request.MethodId switch
                {
                    StaticGameDataMethod.FETCH =>
                        new StaticGameDataMessage { MethodId = request.MethodId, Data = processor.Data.Tables.Document.ToArray() },
                    StaticGameDataMethod.GET_DATA_URL =>
                        StaticGameDataMessage.Address(service.StaticDataUrl(connection.Reached)),
                    _ => throw new ProtocolException($"Unknown static data method {request.MethodId}"),
                });
            case Channel.AUTHENTICATION when Wire.Read(frame.Payload, new AuthenticationRequest()).MethodId == AuthenticationMethod.REMOVE:
                await processor.Delete(from.Player);
                return Frame.ToClient(Channel.AUTHENTICATION,
                    new AuthenticationMessage { MethodId = AuthenticationMethod.REMOVE, Result = AuthenticationResult.SUCCESS });
            default:
                throw new ProtocolException($"Unexpected channel {frame.Channel}");
        }
    }

    /// <summary>Sends what was collected, when everything is on the disk that it tells.</summary>
    private async Task Send()
    {
        await saved.WaitAsync(timeout.Token);
        saved = Task.CompletedTask;
        if (answers.Length > 0)
            await stream.WriteAsync(answers.GetBuffer().AsMemory(0, (int)answers.Length), timeout.Token);
        answers.SetLength(0);
        if (answers.Capacity > Limits.UnsentResponses)
            answers.Capacity = 0;
    }
}
