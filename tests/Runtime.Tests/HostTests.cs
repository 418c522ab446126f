/*
 * Tries the headless host and what hangs on it: opening addresses and folders, key presses counted
 * over frames, the device number, and background work. xUnit makes one instance for each test case
 * and disposes it afterwards, so the test run and its folders are not shared between cases.
 */
namespace Fallowmere.Runtime.Tests;

public sealed class HostTests : IDisposable
{
    readonly TestRun run = new();

    public void Dispose() => run.Dispose();

    [Theory]
    [InlineData("https://example.org/a?b=c", true)]
    [InlineData("http://example.org", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("; rm -rf ~", false)]
    [InlineData("", false)]
    public void Only_web_addresses_are_opened(string url, bool opened)
    {
        run.Host.OpenUrl(url);
        Assert.Equal(opened ? 1 : 0, run.Host.OpenedUrls.Count);
    }

    [Fact]
    public void A_folder_is_opened_whatever_its_letters()
    {
        string folder = Directory.CreateDirectory(Path.Combine(run.Host.PersistentFolder, "Jürgen Müller 世界")).FullName;
        run.Host.OpenFolder(folder);
        string opened = Assert.Single(run.Host.OpenedUrls);
        Assert.Equal(folder, OperatingSystem.IsWindows() ? opened : new Uri(opened).LocalPath);   // the plain path is all that Windows reads right
    }

    [Fact]
    public void A_slow_frame_swallows_no_press()
    {
        // Six key changes arrive before the first frame. They have to be handed out over several
        // frames, one press to a frame, or the count would be 1. Five frames leave two in which no
        // press may be seen again.
        var keys = run.Loop.Input.Keys;
        for (int press = 0; press < 3; press++)
        {
            keys.Set(Key.Right, true);
            keys.Set(Key.Right, false);
        }
        int seen = 0;
        for (int frame = 0; frame < 5; frame++)
        {
            run.Host.Frames();
            if (keys.WasPressed(Key.Right)) seen++;
        }
        Assert.Equal(3, seen);
        Assert.False(keys.IsDown(Key.Right));
    }

    [Fact]
    public void The_device_keeps_its_number()
    {
        string number = run.Host.DeviceId;
        // The number is read from the first host beforehand, because the hold opens a file that
        // must already exist. The second host shares the folder and has to wait out the hold to
        // give the same number.
        using var later = new HeadlessHost(run.Host.StreamingAssetsFolder, run.Host.PersistentFolder);
        Held.ForAMoment(Path.Combine(run.Host.PersistentFolder, "device.txt"));
        Assert.Equal(number, later.DeviceId);
    }

    [Fact]
    public async Task The_end_waits_for_work_and_for_what_that_starts()
    {
        var work = new BackgroundWork();
        bool written = false;
        _ = work.Start(() =>
        {
            Thread.Sleep(30);
            // Started only after the outer work has slept, so Finish may already be waiting when
            // this is added.
            _ = work.Start(() =>
            {
                Thread.Sleep(30);
                written = true;
            });
        });
        // A failure reaches whoever awaits the task, and the Finish below must still return
        // normally.
        await Assert.ThrowsAsync<IOException>(() => work.Start(() => throw new IOException("disk full")));
        work.Finish();
        Assert.True(written);
    }
}
