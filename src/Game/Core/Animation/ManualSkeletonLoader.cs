using System.Xml.Linq;

namespace Fallowmere.Core;

/// <summary>How long one animation of a puppet melts into another, where that is not the usual time.</summary>
[Authored]
public sealed class SkeletonAnimationMixData
{
    public string fromAnimation = "", toAnimation = "";
    public float mixDuration;
}

/// <summary>Makes puppets from texts, such as those that come in a bundle.</summary>
public static class ManualSkeletonLoader
{
    const float DefaultMix = .3f;

    /// <param name="skeleton">Written like the files in "content/puppets". Mistakes are reported; what could be read is used.</param>
    public static PuppetData CreateSkeletonDataAsset(string name, string skeleton, IEnumerable<SkeletonAnimationMixData>? mixData = null)
    {
        var document = XElement.Parse(skeleton, LoadOptions.SetLineInfo);
        if (document.Attribute("mix") is null) document.SetAttributeValue("mix", DefaultMix);
        document.AddFirst((mixData ?? []).Select(mix =>   // the first one of a pair counts
            new XElement("Mix", new XAttribute("from", mix.fromAnimation), new XAttribute("to", mix.toAnimation), new XAttribute("seconds", mix.mixDuration))));
        return PuppetData.Read(document, name, error => GameLoop.Current.Templates.Report(error with { File = name }));
    }
}
