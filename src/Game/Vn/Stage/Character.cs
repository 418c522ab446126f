namespace Plotwick;

/// <summary>Somebody who speaks. Scripts name the object that carries it.</summary>
public class Character : Component
{
    /// <summary>As shown; a key of the data-table texts.</summary>
    public string nameText = "";

    /// <summary>Of the name, where it stands on vellum.</summary>
    public Color nameColor = Color.White;

    public string NameText => nameText;
    public Color NameColor => nameColor;
}
