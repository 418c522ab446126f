using System.Diagnostics;
using Fallowmere.Core;

namespace Fallowmere.Game.Tests.Core;

/// <summary>The test assembly as a program of its own: it saves one number after the other until it is killed.</summary>
static class SavingProcess
{
    // Large, and without the cipher, so that most of the time goes into the file itself.
    static readonly string Ballast = new('x', 500_000);

    public static SaveFile File(string path) => new(path, SaveFormat.Plain);

    public static Process Start(string path) => Process.Start(new ProcessStartInfo(Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet", ["exec", typeof(SavingProcess).Assembly.Location, path])
    {
        RedirectStandardOutput = true,
    })!;

    public static int Saved(string path) => File(path).Read()?["number"] as int? ?? 0;

    static void Main(string[] args)
    {
        SaveFile file = File(args[0]);
        int number = Saved(args[0]);
        Console.WriteLine(number);
        while (true)
        {
            number++;
            file.Write($"{{\"number\":{number},\"ballast\":\"{Ballast}\"}}");
            Console.WriteLine($"{number}.");
        }
    }
}
