/*
 * Runs the server from the command line: reads the options, opens the server, prints how to join
 * and waits until a signal sets the event. Meanwhile a second thread carries out typed commands on
 * the same server. The exit code is 0 after a normal end or for help, 2 for a FormatException and
 * 1 for file, database or port errors.
 */
using System.Net.Sockets;
using Microsoft.Data.Sqlite;
using MorvaneWorld.Server;

if (args.Contains("--help") || args.Contains("-h"))
{
    Console.WriteLine(CommandLine.Help);
    return 0;
}

try
{
    var options = CommandLine.Read(args);
    using var server = Open(options);
    var start = await server.FindStartPlace();
    Console.WriteLine(Invitation.For(server.GameEndPoint));
    Console.WriteLine(FormattableString.Invariant(
        $"New players begin at {start.LatDegrees:0.0000},{start.LngDegrees:0.0000}. All players are kept in {options.PlayersFolder}."));
    Console.WriteLine("Ctrl+C closes the world, \"help\" says what else you can do.");
    // A background thread, because a blocked ReadLine would otherwise keep the process alive after
    // the end.
    new Thread(Listen) { IsBackground = true }.Start();
    using var end = new ManualResetEventSlim();
    using var signals = new EndSignals(end.Set);
    end.Wait();
    // Not left to the end of the block, where the signals are released first: Windows then ends the program at once.
    server.Dispose();
    return 0;

    void Listen()
    {
        try
        {
            while (Console.ReadLine() is { } line)
                Console.WriteLine(AdminConsole.Do(server, line));
        }
        catch (IOException)
        {
            // The terminal was closed, which a server in the background survives.
        }
    }
}
catch (FormatException e)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}
catch (Exception e) when (e is IOException or UnauthorizedAccessException or SqliteException)
{
    Console.Error.WriteLine($"The server cannot start: {e.Message}");
    return 1;
}

static GameServer Open(ServerOptions options)
{
    try
    {
        return GameServer.Start(options);
    }
    catch (SocketException e)
    {
        // The catch around the start handles IOException but not SocketException: unwrapped, a
        // busy port would end in an unhandled exception instead of exit code 1.
        throw new IOException(
            $"{options.Interface} with the ports {options.GamePort} to {options.TimePort} is not free for it ({e.Message}).", e);
    }
}
