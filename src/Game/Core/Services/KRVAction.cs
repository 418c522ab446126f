namespace Fallowmere.Core;

/// <summary>The callback that fits everywhere: what it is given depends on who calls.</summary>
public delegate void KRVAction(params object?[] parameters);
