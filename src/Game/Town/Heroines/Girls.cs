namespace Fallowmere.Town;

/// <summary>The heroines: Rozera, Beatrice, Giselle, Vel and Ruzaru. Saves hold the numbers.</summary>
public enum Girls { FARMER, PRINCESS, NURSE, WARRIOR, HANDMAIDEN, NOTGIRL }
