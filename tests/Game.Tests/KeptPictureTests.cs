using Fallowmere.Core;
using Fallowmere.Vn;
using KRVBase;
using SkiaSharp;

namespace Fallowmere.Game.Tests;

/// <summary>The window shows a picture that is drawn anew only where it has changed. On the busiest screens it must be like a whole one.</summary>
public sealed class KeptPictureTests : IDisposable
{
    const int Width = 640, Height = 360;

    /// <summary>Smooth edges may come out different where a drawing was cut.</summary>
    const int Shade = 24;

    readonly GameRun run = new();

    public void Dispose() => run.Dispose();

    [Theory]
    [InlineData("title")]
    [InlineData("town")]
    [InlineData("battle")]
    public void A_screen_in_motion_leaves_no_trace_of_what_was(string screen)
    {
        run.OpenTitle();
        if (screen != "title")
        {
            GameLoader.Instance.LoadGame(GameLoader.NewGameSlot);
            QLDataContainerManager.Instance!.ManualLoad();
            VNDataManager.Instance!.SetData("campafter", true);
            if (screen == "town") SceneService.Instance!.LoadScene("gameSceneV2");
            else Fallowmere.Campaign.CampaignMap.Begin(14);
        }
        var renderer = run.Loop.Renderer;
        (renderer.LeastMove, renderer.Surface) = (0, new(Width, Height));
        using SKBitmap kept = new(Width, Height), whole = new(Width, Height);
        using SKCanvas canvas = new(kept), fresh = new(whole);
        for (int look = 0; look < 8; look++)
        {
            for (int frame = 0; frame < 30; frame++)
            {
                run.Host.Frames();
                if (renderer.NeedsDrawing) renderer.DrawChanges(canvas);
            }
            renderer.Draw(fresh);
            int wrong = 0;
            Span<byte> a = kept.GetPixelSpan(), b = whole.GetPixelSpan();
            for (int i = 0; i < a.Length; i++)
                if (Math.Abs(a[i] - b[i]) > Shade) wrong++;
            Assert.InRange(wrong, 0, 60);   // a few pixels of an edge
        }
    }
}
