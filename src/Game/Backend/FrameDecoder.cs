using System.Text;

namespace MorvaneWorld.Backend;

/// <summary>
/// Decodes frames from the server on the reading thread into actions for the main thread. Unknown messages are ignored, unreadable ones are
/// logged.
/// </summary>
public static class FrameDecoder
{
    /// <param name="givenUp">Cancelled when the connection of this frame has been abandoned.</param>
    public static Action<ResponsePropagator>? Decode(Frame frame, CancellationToken givenUp = default)
    {
        try
        {
            return frame.Channel switch
            {
                Channel.API => DecodeAnswer(frame.Payload),
                Channel.AUTHENTICATION => DecodeAuthentication(frame.Payload, givenUp),
                Channel.STATIC_GAME_DATA => DecodeStaticGameData(frame.Payload),
                Channel.LOGGING => throw new ProtocolException("Unexpected frame on the logging channel"),
                _ => null,
            };
        }
        catch (Exception exception)
        {
            // Any exception would close the connection, and the repeated request would cause it again.
            Log.Exception(exception, $"a frame on channel {frame.Channel}");
            return null;
        }
    }

    private static Action<ResponsePropagator>? DecodeAnswer(ByteBuffer payload)
    {
        var envelope = Wire.Read(payload, new ApiMessage());
        if (envelope.Type != ApiMessageType.RESPONSE || MethodCatalogue.Find(envelope.MethodId) is not { HasResponse: true } method)
            return null;
        // An older server sends an empty body if it does not know the method.
        var response = payload.RemainingToRead() == 0 ? method.NewFailure() : method.ReadResponse(payload);
        return propagator => method.Deliver(response, envelope.Id, propagator);
    }

    private static Action<ResponsePropagator>? DecodeAuthentication(ByteBuffer payload, CancellationToken givenUp)
    {
        var answer = Wire.Read(payload, new AuthenticationMessage());
        return answer.MethodId switch
        {
            AuthenticationMethod.AUTHENTICATE => Authenticate,
            AuthenticationMethod.REMOVE => propagator => propagator.Fire(new RemoveUserResponse(answer.Result)),
            _ => null,
        };

        void Authenticate(ResponsePropagator propagator)
        {
            // A late handshake response must not release requests into a connection that is being closed.
            if (!givenUp.IsCancellationRequested)
                propagator.Fire(new AuthenticationResponse(answer.Result));
        }
    }

    private static Action<ResponsePropagator>? DecodeStaticGameData(ByteBuffer payload)
    {
        var answer = Wire.Read(payload, new StaticGameDataMessage());
        return answer.MethodId switch
        {
            StaticGameDataMethod.FETCH => propagator => propagator.Fire(new FetchStaticGameDataResponse(answer.Data)),
            StaticGameDataMethod.GET_DATA_URL =>
                propagator => propagator.Fire(new GetStaticDataUrlResponse(Encoding.ASCII.GetString(answer.Data))),
            _ => null,
        };
    }
}
