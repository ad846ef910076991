using System.Collections;
using Engine;

namespace Game.Tool;

/// <summary>Transfers as resumable tasks. The callback may be absent and is otherwise always called, on the main thread.</summary>
public static class IEnumeratorHelper
{
    public static IEnumerator WebRequestItem(string pFilePath, Action<byte[], string, bool>? callback)
    {
        var body = new MemoryStream();
        var get = Web.Get(pFilePath, body);
        while (!get.IsCompleted) yield return get;
        if (!get.IsCompletedSuccessfully) Log.Error($"{pFilePath}: {Reason(get)}");
        callback?.Invoke(body.ToArray(), pFilePath, get.IsCompletedSuccessfully);
    }

    public static IEnumerator WebRequestItem(string pFromFile, string pToFile, Action<string, string, bool>? callback) =>
        Transfer(pFromFile, pToFile, callback, static (from, to, reason) => $"{from} -> {to}: {reason}");

    public static IEnumerator HttpRequestItem(string pFromFile, string pToFile, Action<string, string, bool>? callback) =>
        Transfer(pFromFile, pToFile, callback, static (from, to, reason) => $"======> HttpRequest 写入失败 FromFile = {from} pToFile = {to} error:{reason} ");

    static IEnumerator Transfer(string from, string to, Action<string, string, bool>? callback, Func<string, string, string, string> complaint)
    {
        var get = Background.Run(async () =>
        {
            Disk.Starting?.Invoke();
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            await using var file = SafeFile.Patiently(() => File.Create(to));
            return await Web.Get(from, file).ConfigureAwait(false);
        });
        while (!get.IsCompleted) yield return get;
        if (!get.IsCompletedSuccessfully) Log.Error(complaint(from, to, Reason(get)));
        callback?.Invoke(from, to, get.IsCompletedSuccessfully);
    }

    static string Reason(Task task) => task.Exception?.InnerException?.Message ?? "no reply in time";
}
