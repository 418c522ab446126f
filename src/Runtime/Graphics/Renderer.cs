using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Fallowmere.Runtime;

/// <summary>The layers of the picture, from the back. The full-screen fade lies between Popup and Overlay.</summary>
public enum Stratum { Main, Popup, Overlay }

/// <summary>One thing that is drawn, and all that decides how and whether the pointer meets it.</summary>
public readonly record struct DrawEntry(
    Drawable Drawable, Stratum Stratum, int Order, int Index, bool IsOnCanvas, CanvasGroup? Group, Mask? Mask, bool IsBackdrop);

/// <summary>
/// Draws all that is active in one sorted list, which is made anew only when the structure has changed. The pointer searches
/// the same list from its end.
/// </summary>
public sealed class Renderer(ObjectWorld objects, SceneLoader scenes)
{
    readonly List<Camera> cameras = [];
    readonly List<Canvas> canvases = [];
    readonly List<ScreenPass> passes = [];
    readonly List<DrawEntry> entries = [];
    readonly HashSet<(Drawable, Type)> reported = [];
    readonly DrawContext context = new();
    readonly ChangedAreas changes = new();
    readonly SoftPicture[] soft = [new(), new()];   // of Main and Popup
    readonly KeptBackdrop backdrop = new();
    int listedVersion = -1, drawnVersion = -1, keptVersion = -1;
    int backdropEnd, first, end;   // of its entries in the list, and of those that are being drawn
    SKRectI? part;   // the only one that is being drawn
    bool isKept;   // the host still has the last picture, and only things in it have changed
    Vector2 surface = Canvas.ReferenceSize;

    /// <summary>Of the host, if it draws through one.</summary>
    internal GRContext? Driver { set => context.Driver = value; }

    /// <summary>Size of the drawing surface in pixels.</summary>
    public Vector2 Surface
    {
        get => surface;
        set
        {
            value = Vector2.Max(value, Vector2.One);
            if (surface == value) return;
            surface = value;
            Invalidate();
            FitCanvases();
        }
    }

    public Camera? MainCamera => Tagged(Camera.MainTag) ?? cameras.Find(static camera => camera.Object.Tag != Camera.PopupTag) ?? cameras.FirstOrDefault();
    public Camera? PopupCamera => Tagged(Camera.PopupTag) ?? MainCamera;

    /// <summary>All that is drawn, from the back to the front. For the pointer, go from the end.</summary>
    public ReadOnlySpan<DrawEntry> Entries
    {
        get
        {
            if (listedVersion != objects.StructureVersion) List();
            return CollectionsMarshal.AsSpan(entries);
        }
    }

    /// <summary>A kept picture leaves out movements of fewer pixels until they have added up.</summary>
    public float LeastMove { get => changes.LeastMove; set => changes.LeastMove = value; }

    /// <summary>Something has changed since the last drawing.</summary>
    public bool NeedsDrawing => drawnVersion != objects.PictureVersion;

    /// <summary>Draws the whole next frame even if nothing has changed.</summary>
    public void Invalidate()
    {
        backdrop.IsStale = true;
        CoverChanged();
    }

    /// <summary>The same where what lies over the whole picture has changed, and nothing in it.</summary>
    internal void CoverChanged()
    {
        isKept = false;
        objects.PictureVersion++;
    }

    /// <summary>Through which the things of a stratum are seen; <see cref="View.ToWorld"/> turns the pointer's place into theirs.</summary>
    public View ViewOf(Stratum stratum) => stratum switch
    {
        Stratum.Main when MainCamera is { } camera => camera.View,
        Stratum.Popup when PopupCamera is { } camera => camera.View,
        _ => Camera.Fixed(surface),
    };

    internal void FitCanvases()
    {
        for (int i = 0; i < canvases.Count; i++) canvases[i].Fit();
    }

    /// <summary>Before the drawing context of the host goes.</summary>
    internal void End()
    {
        foreach (var picture in soft) picture.Dispose();
        backdrop.Dispose();
    }

    internal void Add(Camera camera) => cameras.Add(camera);
    internal void Add(Canvas canvas) => canvases.Add(canvas);
    internal void Add(ScreenPass pass) => passes.Add(pass);
    internal void Remove(Camera camera) => cameras.Remove(camera);
    internal void Remove(Canvas canvas) => canvases.Remove(canvas);
    internal void Remove(ScreenPass pass) => passes.Remove(pass);

    // ---- The list ----

    void List()
    {
        listedVersion = objects.StructureVersion;
        entries.Clear();
        foreach (var root in scenes.Persistent.roots) List(root, Stratum.Main, 0, false, null, null, false);
        foreach (var root in scenes.Active.roots) List(root, Stratum.Main, 0, false, null, null, false);
        entries.Sort(static (a, b) =>
            a.Stratum != b.Stratum ? a.Stratum.CompareTo(b.Stratum) : a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Index.CompareTo(b.Index));
        backdropEnd = entries.FindLastIndex(static entry => entry.IsBackdrop && entry.Stratum == Stratum.Main) + 1;
        backdrop.Consist(CollectionsMarshal.AsSpan(entries)[..backdropEnd]);
    }

    void List(SceneObject at, Stratum stratum, int order, bool isOnCanvas, CanvasGroup? group, Mask? mask, bool isBackdrop)
    {
        if (!at.ActiveInHierarchy) return;
        var outerMask = mask;   // a mask does not cut its own picture
        foreach (var component in at.components)
        {
            if (component is Canvas canvas)
            {
                if (!isOnCanvas) stratum = StratumOf(canvas);
                isOnCanvas = true;
                order = canvas.SortingOrder;
            }
            else if (component is CanvasGroup itsGroup) group = itsGroup;
            else if (component is Mask itsMask) mask = itsMask;
            else if (component is Backdrop { Enabled: true }) isBackdrop = true;
        }
        foreach (var component in at.components)
            if (component is Drawable { IsActive: true } drawable)
            {
                entries.Add(new DrawEntry(drawable, stratum, (drawable as WorldDrawable)?.OwnOrder ?? order, entries.Count, isOnCanvas, group, outerMask, isBackdrop));
                drawable.DecodeAhead();
            }
        foreach (var child in at.children) List(child, stratum, order, isOnCanvas, group, mask, isBackdrop);
    }

    Stratum StratumOf(Canvas canvas) =>
        canvas.Mode == CanvasMode.Overlay ? Stratum.Overlay
        : canvas.Camera is { } camera && camera != MainCamera && camera == PopupCamera ? Stratum.Popup
        : Stratum.Main;

    Camera? Tagged(string tag)
    {
        foreach (var camera in cameras)
            if (camera.Object.Tag == tag) return camera;
        return null;
    }

    // ---- Drawing ----

    public void Draw(SKCanvas canvas)
    {
        drawnVersion = objects.PictureVersion;
        part = null;
        Draw(canvas, hasBackdrop: false);
    }

    /// <summary>Where the last picture that kept something is new.</summary>
    internal ReadOnlySpan<SKRectI> Changed => changes.Areas;

    /// <summary>The same on a canvas that has kept the last picture: draws only where something is new. False if that is nowhere.</summary>
    public bool DrawChanges(SKCanvas canvas)
    {
        var entries = Entries;
        bool isSoft = MainCamera is { Blur: > 0 } || PopupCamera is { Blur: > 0 };
        changes.Find(entries, [ViewOf(Stratum.Main).Matrix, ViewOf(Stratum.Popup).Matrix, ViewOf(Stratum.Overlay).Matrix],
            new SKRectI(0, 0, (int)surface.X, (int)surface.Y), all: !isKept || isSoft, isNewList: keptVersion != listedVersion, backdropEnd);
        (isKept, keptVersion, drawnVersion) = (true, listedVersion, objects.PictureVersion);
        backdrop.IsStale |= isSoft;   // it is left out then
        bool hasBackdrop = !isSoft && UpdateBackdrop();
        foreach (var area in changes.Areas)
        {
            int before = CutOut(canvas, area);
            Draw(canvas, hasBackdrop);
            canvas.RestoreToCount(before);
        }
        return changes.Areas.Length > 0;
    }

    /// <summary>From here on only this area is drawn, until the canvas is restored.</summary>
    int CutOut(SKCanvas canvas, SKRectI area)
    {
        part = area;
        canvas.ResetMatrix();
        int before = canvas.Save();
        canvas.ClipRect(area);
        return before;
    }

    /// <summary>False when there is none.</summary>
    bool UpdateBackdrop()
    {
        if (backdropEnd == 0) return false;
        if (!backdrop.IsStale && changes.BackdropAreas.Length == 0) return true;
        if (backdrop.Open(context.Driver, new((int)surface.X, (int)surface.Y)) is not { } canvas) return false;
        ReadOnlySpan<SKRectI> all = [new(0, 0, (int)surface.X, (int)surface.Y)];
        var areas = backdrop.IsStale ? all : changes.BackdropAreas;
        foreach (var area in areas)
        {
            int before = CutOut(canvas, area);
            canvas.Clear(SKColors.Black);
            (first, end) = (0, backdropEnd);
            Draw(canvas, Stratum.Main, ViewOf(Stratum.Main).Matrix);
            canvas.RestoreToCount(before);
        }
        backdrop.Close(areas);
        return true;
    }

    void Draw(SKCanvas canvas, bool hasBackdrop)
    {
        canvas.ResetMatrix();
        (first, end) = (0, Entries.Length);
        if (hasBackdrop)
        {
            context.Alpha = 1;
            backdrop.DrawTo(canvas, context.CopyPaint);
            first = backdropEnd;
        }
        else canvas.Clear(SKColors.Black);
        Draw(canvas, Stratum.Main, MainCamera);
        Draw(canvas, Stratum.Popup, PopupCamera != MainCamera ? PopupCamera : null);
        canvas.ResetMatrix();
        context.Alpha = 1;
        foreach (var pass in passes)
            if (pass.Cover is { A: > 0 } cover) canvas.DrawRect(0, 0, surface.X, surface.Y, context.Paint(cover));
        Draw(canvas, Stratum.Overlay, ViewOf(Stratum.Overlay).Matrix);
    }

    void Draw(SKCanvas canvas, Stratum stratum, Camera? camera)
    {
        var view = ViewOf(stratum).Matrix;
        if (camera is { Blur: > 0 and var blur })
        {
            end = EndOfSoft(stratum, camera.SharpFrom);
            DrawSoft(canvas, stratum, blur * surface.Y / Canvas.ReferenceSize.Y, view);
            (first, end) = (end, entries.Count);
        }
        Draw(canvas, stratum, view);
    }

    int EndOfSoft(Stratum stratum, int? sharpFrom)
    {
        int found = entries.FindIndex(entry => entry.Stratum > stratum || entry.Stratum == stratum && entry.Order >= sharpFrom);
        return found < 0 ? entries.Count : found;
    }

    void DrawSoft(SKCanvas canvas, Stratum stratum, float blur, Matrix3x2 view) =>
        soft[(int)stratum].Draw(canvas, surface, blur, (small, scale) => Draw(small, stratum, view * scale));

    void Draw(SKCanvas canvas, Stratum stratum, in Matrix3x2 view)
    {
        context.Canvas = canvas;
        Mask? mask = null;
        CanvasGroup? group = null;
        float alpha = 1;
        int unclipped = canvas.Save();
        var entries = Entries;
        for (int i = first; i < end; i++)
        {
            ref readonly var entry = ref entries[i];
            if (entry.Stratum != stratum || part is { } area && !changes.Meets(i, area)) continue;
            if (entry.Group != group)
            {
                group = entry.Group;
                alpha = group?.TotalAlpha ?? 1;
            }
            if (alpha <= 0) continue;
            if (entry.Mask != mask)
            {
                mask = entry.Mask;
                canvas.RestoreToCount(unclipped);
                canvas.Save();
                mask?.Clip(canvas, view);
            }
            context.Alpha = alpha;
            context.Unit = entry.IsOnCanvas ? 1 : 1 / Canvas.UnitsPerWorld;
            int before = canvas.Save();
            try
            {
                canvas.SetMatrix(PixelMatrix(entry.Drawable.Object, view));
                entry.Drawable.Draw(context);
            }
            catch (Exception error)
            {
                if (reported.Add((entry.Drawable, error.GetType())))   // once, not every frame
                    RuntimeConsole.Exception(error, $"{entry.Drawable.GetType().Name}.Draw of '{entry.Drawable.Object.Path}'");
            }
            canvas.RestoreToCount(before);
        }
        canvas.RestoreToCount(unclipped);
    }

    /// <summary>From an object's own space, y down, to pixels.</summary>
    internal static SKMatrix PixelMatrix(SceneObject owner, in Matrix3x2 view)
    {
        var m = owner.WorldMatrix * view;
        return new SKMatrix(m.M11, -m.M21, m.M31, m.M12, -m.M22, m.M32, 0, 0, 1);
    }

    /// <summary>The same change of place for points whose y points down before and after.</summary>
    internal static SKMatrix PointingDown(in Matrix3x2 m) => new(m.M11, -m.M21, m.M31, -m.M12, m.M22, -m.M32, 0, 0, 1);
}
