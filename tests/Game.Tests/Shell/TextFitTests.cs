/*
 * Shows every template that has localized text in five languages and collects the captions that
 * are too large for their place.
 */
using Fallowmere.Core;

namespace Fallowmere.Game.Tests.Shell;

public sealed class TextFitTests
{
    [Theory]
    [InlineData("EN")]
    [InlineData("ZH")]
    [InlineData("CN")]
    [InlineData("RU")]
    [InlineData("DE")]
    public void Captions_fit_their_place(string language)
    {
        using var run = GameRun.Begun();
        SqlText.Choose(language);
        var crowded = new List<string>();
        foreach (string path in run.Loop.Content.Below("templates").Where(path => path.EndsWith(".xml")))
        {
            var template = run.Loop.Templates.Find(Path.ChangeExtension(path["templates/".Length..], null))!;
            // Templates without localized text can't fail and are skipped.
            if (template.GetInChildren<LocalizeText>(includeInactive: true) is null) continue;
            var sheet = new SceneObject("Canvas");
            // A template without a canvas gets one from its parent, as labels are laid out under a
            // canvas.
            if (template.GetInChildren<Canvas>(includeInactive: true) is null) sheet.Add<Canvas>();
            template.Copy(sheet, active: true);
            run.Host.Frames(2);
            crowded.AddRange(sheet.GetAllInChildren<LocalizeText>().Select(text => text.Get<Label>()).OfType<Label>()
                .Where(label => label.IsCrowded()).Select(label => $"{path}: {label.Object.Path} ({label.Text})"));
            sheet.DestroyNow();
        }
        // Fails once per language, after the whole round, so the message lists all crowded
        // captions together.
        Assert.True(crowded.Count == 0, string.Join("\n", crowded));
    }
}
