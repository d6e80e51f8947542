using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using MorvaneWorld.Engine.Files;

namespace MorvaneWorld.Platform;

/// <summary>
/// Caches downloaded files on this device for four weeks, by a name that the caller chooses. If there is no room for another file, the oldest
/// ones are deleted. Errors are only logged, because files can be downloaded again.
/// </summary>
public sealed partial class CachingManager(DataFolder dataFolder)
{
    private const string CacheFileExtension = ".kxt";
    private const string Unfinished = ".part";
    private const int MaxFileSize = 50_000_000;
    private const int MaxFolderSize = 100_000_000;
    private static readonly TimeSpan ExpirationTime = TimeSpan.FromHours(672);
    private readonly string cacheDirectoryPath = dataFolder.File("cache");

    /// <summary>Creates the folder and deletes old files.</summary>
    public void Initialize()
    {
        try
        {
            Directory.CreateDirectory(cacheDirectoryPath);
            foreach (var file in Directory.EnumerateFiles(cacheDirectoryPath))
            {
                // Unfinished files are left over from an interrupted run. The folder may be a link to one with files of other programs.
                if (OwnNames().Match(Path.GetFileName(file)) is { Success: true } name && (name.Groups[1].Success || IsOld(file)))
                    File.Delete(file);
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The cache of pictures cannot be cleared: {exception.Message}");
        }
    }

    /// <summary>Returns whether the file is now in the cache. Large files are not cached.</summary>
    public bool AddFile(byte[] bytes, string fileName)
    {
        if (bytes.Length > MaxFileSize)
            return false;
        // Written to a temporary file first, so that an incomplete file is never used.
        var temporary = $"{PathOf(fileName)}.{Guid.NewGuid():n}{Unfinished}";
        try
        {
            Directory.CreateDirectory(cacheDirectoryPath);
            if (!MakeRoomFor(bytes.Length))
                throw new IOException("The disk is almost full.");
            File.WriteAllBytes(temporary, bytes);
            File.Move(temporary, PathOf(fileName), overwrite: true);
            MWLogger.Log(MWLoggerGroup.Cache, $"Cached {fileName}, {bytes.Length} bytes");
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"\"{fileName}\" cannot be cached: {exception.Message}");
            Delete(temporary);
            return false;
        }
    }

    public byte[]? GetFile(string fileName)
    {
        try
        {
            return HasFile(fileName) ? File.ReadAllBytes(PathOf(fileName)) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"\"{fileName}\" cannot be read from the cache: {exception.Message}");
            return null;
        }
    }

    public void DeleteFile(string fileName) => Delete(PathOf(fileName));

    public bool HasFile(string fileName) => File.Exists(PathOf(fileName));

    /// <summary>Converts any name to a valid file name.</summary>
    public static string GetHashedNamed(string fileName) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(fileName)).AsSpan(0, 16));

    [GeneratedRegex(@"^[\da-f]{32}\.kxt(\..+\.part)?$")]
    private static partial Regex OwnNames();

    private static bool IsOld(string file) => DateTime.UtcNow - File.GetLastWriteTimeUtc(file) > ExpirationTime;

    private static void Delete(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} cannot be deleted from the cache: {exception.Message}");
        }
    }

    /// <summary>Deletes the oldest files if that makes enough room.</summary>
    private bool MakeRoomFor(int bytes)
    {
        var cached = new DirectoryInfo(cacheDirectoryPath).GetFiles()
            .Where(file => OwnNames().IsMatch(file.Name)).OrderBy(file => file.LastWriteTimeUtc).ToList();
        var size = cached.Sum(file => file.Length);
        var keep = Math.Min(MaxFolderSize, size + DiskSpace.ForCaches(cacheDirectoryPath)) - bytes;
        if (keep < 0)
            return false;
        foreach (var oldest in cached.TakeWhile(_ => size > keep))
        {
            size -= oldest.Length;
            oldest.Delete();
        }

        return true;
    }

    private string PathOf(string fileName) => Path.Combine(cacheDirectoryPath, GetHashedNamed(fileName) + CacheFileExtension);
}
