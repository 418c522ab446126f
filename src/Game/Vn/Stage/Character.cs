namespace Plotwick;

/// <summary>Somebody who speaks. Scripts name the object that carries it.</summary>
public class Character : Component
{
    /// <summary>As shown; a key of the data-table texts.</summary>
    public string nameText = "";

    public string NameText => nameText;
}
