using System.Numerics;

namespace Fallowmere.Town;

/// <summary>A heroine's heart. Its colour, its size and its beat tell how far her story has come.</summary>
public sealed class GirlHeartScript : Component
{
    /// <summary>By arc, the first for none: the end of the picture's name, beats a second, and size.</summary>
    static readonly (string Picture, float Beats, float Size)[] Looks = [("None", 1, .32f), ("One", 1.2f, .52f), ("Two", 1.4f, .82f), ("Three", 1.6f, 1.03f), ("Four", 1.8f, 1.18f)];

    public Image? picture;

    /// <summary>Copies of it fly up when her heart moves.</summary>
    public SceneObject? rising;

    int arc;
    float time;

    /// <param name="animatedArc">-1 for none yet.</param>
    public void Init(int animatedArc)
    {
        arc = Math.Clamp(animatedArc + 1, 0, Looks.Length - 1);
        if (picture is not null) picture.Sprite = PictureOf(arc);
        Object.SetActive(true);
    }

    static Sprite? PictureOf(int arc) => Resources.Find<Sprite>("ui/IconHeart" + Looks[arc].Picture);

    protected override void Tick()
    {
        time += Time.Delta * Looks[arc].Beats;
        float beat = MathF.Pow(MathF.Abs(MathF.Sin(time * MathF.PI)), 6);   // short, with a rest between
        if (picture is not null) picture.Object.LocalScale = new Vector2(Looks[arc].Size * (1 + .16f * beat));
    }

    /// <param name="isArc">Her story has come a good deal further.</param>
    public void Burst(bool isArc)
    {
        const float Seconds = 2;
        for (int i = isArc ? 16 : 8; i > 0; i--)
        {
            if (rising?.Copy(Object, active: true) is not { } heart || heart.Get<Image>() is not { } image) return;
            image.Sprite = PictureOf(Math.Max(arc, 1));   // a grey one would look sad
            float side = (Chance.Looks.NextSingle() * 2 - 1) * (isArc ? 320 : 190), height = 190 + Chance.Looks.NextSingle() * 210, swing = Chance.Looks.NextSingle() * 6, size = .6f + Chance.Looks.NextSingle() * .7f;
            heart.LocalScale = Vector2.Zero;
            Tween.Run(heart, Seconds, way =>
            {
                heart.EnsureRect().Position = new(side * way + 14 * MathF.Sin(swing + way * 7), height * way);
                heart.LocalScale = new(size * Math.Min(1, way * 5));
                image.Color = Color.White with { A = Math.Min(1, 2 - 2 * way) };
            }).Eased(Ease.OutQuad).After(Chance.Looks.NextSingle() * .45f).Then(heart.Destroy);
        }
    }
}
