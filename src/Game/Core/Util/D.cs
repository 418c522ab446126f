using System.Diagnostics;
using System.Globalization;

namespace Fallowmere.Core;

/// <summary>A level admits a kind of message when it holds all bits of that kind.</summary>
[Flags]
public enum LogLevel { Nothing = 0, Error = 0x1, Exception = 0x11, Warning = 0x111, Info = 0x1111 }

/// <summary>The logger: to the console by level, and on request into the log file, which is written from time to time.</summary>
public static class D
{
    public const int MAX_LOG_SIZE = 10 * 1024 * 1024;

    public static bool s_enabled = true;
    public static LogLevel s_logLevel = LogLevel.Error;

    // Saves are written on worker threads, and these report too.
    static readonly Lock Pending = new();
    static readonly List<string> m_logsToFile = [];

    public static void Log(object? message, bool saveToFile = false) => Write(LogLevel.Info, RuntimeConsole.Log, "Debug", message, saveToFile);
    public static void Warn(object? message, bool saveToFile = false) => Write(LogLevel.Warning, RuntimeConsole.Warning, "Warn", message, saveToFile);
    public static void Error(object? message, bool saveToFile = true) => Write(LogLevel.Error, RuntimeConsole.Error, "Error", message, saveToFile);

    public static void Exception(Exception exception, bool saveToFile = true)
    {
        if (Admits(LogLevel.Exception)) RuntimeConsole.Exception(exception, "Game");
        if (saveToFile) Keep(exception.Message, exception.StackTrace ?? "");
    }

    public static void Assert(bool condition, string text, bool pauseOnFail)
    {
        if (!s_enabled || condition) return;
        RuntimeConsole.Error("Assert Failed! " + text);
        if (pauseOnFail) Debugger.Break();
    }

    /// <summary>Appends the pending lines to the log file. They stay pending when that fails.</summary>
    public static void SaveLog()
    {
        lock (Pending)
        {
            Directory.CreateDirectory(LocalPath.LogPath);
            var file = new FileInfo(LocalPath.LogPath + "Log.txt");
            bool isFull = file.Exists && file.Length > MAX_LOG_SIZE;
            if (isFull) File.WriteAllLines(file.FullName, m_logsToFile);
            else File.AppendAllLines(file.FullName, m_logsToFile);
            m_logsToFile.Clear();
        }
    }

    static bool Admits(LogLevel kind) => s_enabled && s_logLevel.HasFlag(kind);

    static void Write(LogLevel kind, Action<string> print, string name, object? message, bool saveToFile)
    {
        if (Admits(kind)) print($"{message}");
        if (saveToFile) Keep(string.Create(CultureInfo.InvariantCulture, $"[{DateTime.UtcNow:yyyy-MM-dd HH:mm:ss}][{name}]{message}"));
    }

    internal static void Keep(params ReadOnlySpan<string> lines)
    {
        lock (Pending) m_logsToFile.AddRange(lines);
    }
}
