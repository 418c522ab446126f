using System.Numerics;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Fallowmere.ContentBuilder;

/// <summary>How to draw a picture.</summary>
/// <param name="Scale">Units of the 1920 x 1080 screen for one unit of the SVG.</param>
/// <param name="Trim">Leave out the empty margin.</param>
/// <param name="Border">Left, top, right, bottom parts that do not stretch; one number for all four.</param>
public sealed record ArtOptions(float Scale = 1, bool Trim = true, string Border = "0", string Pivot = ".5");

/// <summary>The art.xml of a folder. It also holds for the folders below that have none of their own.</summary>
public sealed class ArtFolder
{
    static readonly ArtOptions Plain = new();

    readonly List<(string Pattern, XElement Element)> sprites = [];
    readonly HashSet<XElement> met = [];
    readonly XElement? root;

    public ArtFolder(Source? file, Report report)
    {
        if (file is null) return;
        int line = 1;
        try
        {
            root = XDocument.Parse(file.Text, LoadOptions.SetLineInfo).Root!;   // a document that parses has one
            foreach (var element in root.Elements("Sprite")) sprites.Add((element.Attribute("name")?.Value ?? "", element));
            foreach (var element in root.DescendantsAndSelf())
            {
                line = ((IXmlLineInfo)element).LineNumber;
                foreach (var attribute in element.Attributes())
                    if (attribute.Name.LocalName is not ("scale" or "trim" or "border" or "pivot" or "variants" or "name"))
                        report.Error(file.Name, ((IXmlLineInfo)attribute).LineNumber, $"pictures have no '{attribute.Name}'");
                var options = With(Plain, element);
                ValueReader.Read(options.Border, typeof(Vector4));
                ValueReader.Read(options.Pivot, typeof(Vector2));
            }
        }
        catch (Exception error) when (error is XmlException or FormatException)
        {
            report.Error(file.Name, (error as XmlException)?.LineNumber ?? line, error.Message);
            root = null;
            sprites.Clear();
        }
    }

    /// <summary>The bundle exists in three qualities.</summary>
    public bool HasVariants => root?.Attribute("variants")?.Value == "true";

    public ArtOptions Options(string sprite)
    {
        var options = With(Plain, root);
        foreach (var (pattern, element) in sprites)
            if (Regex.IsMatch(sprite, "^" + Regex.Escape(pattern).Replace(@"\*", ".*") + "$"))
            {
                options = With(options, element);
                met.Add(element);
            }
        return options;
    }

    /// <summary>Once all drawings have asked for their options: lines about none of them.</summary>
    public IEnumerable<(int Line, string Name)> Unmet => sprites.Where(sprite => !met.Contains(sprite.Element)).Select(sprite => (((IXmlLineInfo)sprite.Element).LineNumber, sprite.Pattern));

    static ArtOptions With(ArtOptions options, XElement? element) => element is null ? options : new(
        (float?)element.Attribute("scale") ?? options.Scale, (bool?)element.Attribute("trim") ?? options.Trim,
        element.Attribute("border")?.Value ?? options.Border, element.Attribute("pivot")?.Value ?? options.Pivot);
}
