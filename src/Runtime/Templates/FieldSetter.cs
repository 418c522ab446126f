/*
 * Turns the attributes and child elements of an element into values and puts them into the members
 * of a component or record. SetAll hands each one to Set, which finds the member and has FromText
 * or FromElement read a value for the member's type. Those two recurse for lists, and Record calls
 * SetAll again for a nested object. References and listeners are looked up at once in the trees as
 * they stand, so the objects and components they name must exist before SetAll runs. Mistakes
 * travel up as exceptions to the nearest Set, which reports them.
 */
using System.Collections;
using System.Reflection;
using System.Xml.Linq;

namespace Fallowmere.Runtime;

/// <summary>Fills the fields of components and records from the attributes and child elements of their element.</summary>
sealed class FieldSetter(
    TemplateLibrary library,
    List<SceneObject> sceneRoots,
    Action<TemplateReader.Scope, XObject, string> error,
    Func<string, TemplateReader.Scope, string> fill)
{
    public void SetAll(object target, XElement source, TemplateReader.Scope scope)
    {
        // Attributes go before elements, so where both name the same member the element has the
        // last word.
        foreach (var attribute in source.Attributes())
        {
            string text = fill(attribute.Value, scope);
            // Told before the member is looked up, so it also hears of names that the type does
            // not have.
            library.Noted?.Invoke(attribute, text, scope.Origin);
            Set(target, attribute, attribute.Name.LocalName, scope, type => FromText(text, type, scope, target));
        }
        foreach (var element in source.Elements())
            Set(target, element, element.Name.LocalName, scope, type => FromElement(element, type, scope, target));
    }

    void Set(object target, XObject source, string name, TemplateReader.Scope scope, Func<Type, object?> read)
    {
        var type = target.GetType();
        if (AuthoredMember.Find(type, name) is not { } member)
        {
            error(scope, source, $"{type.Name} has no field '{name}'{Spelling.Closest(name, AuthoredMember.Of(type).Select(m => m.Name))}");
            return;
        }
        try
        {
            // The value is read inside the try, so a mistake costs one member and the next ones
            // are still set. Fields of a nested record pass through a Set of their own, so a bad
            // one does not lose the record.
            member.Set(target, read(member.Type));
        }
        catch (Exception problem) when (ValueReader.IsMistake(problem))
        {
            error(scope, source, $"{name}: {problem.Message}");
            if (ValueReader.StandIn(member.Type) is { } standIn) member.Set(target, standIn);
        }
        catch (TargetInvocationException problem)
        {
            // Reflection wraps what a property setter or constructor throws; the inner exception
            // holds the useful message.
            error(scope, source, $"{name}: {problem.InnerException?.Message}");
        }
    }

    object? FromText(string text, Type type, TemplateReader.Scope scope, object target)
    {
        // The order of cases matters: a type that none of them claims is taken for a component
        // reference at the end. Empty text gives no object here, an event without listeners, or an
        // empty list.
        if (type == typeof(SceneObject)) return text == "" ? null : Object(text, scope, target);
        if (type.IsSubclassOf(typeof(EventObject))) return Event(text, type, scope, target);
        if (ValueReader.CanRead(type))
            return ValueReader.Read(text, type) ?? (text == "" ? null : throw new FormatException($"no {type.Name} '{text}'"));
        // The split comes before the entries are read, so no entry can contain a comma: "a, b"
        // makes two strings, "a" and "b".
        if (ItemType(type) is { } item)
            return MakeList(type, item, text == "" ? [] : text.Split(',').Select(part => FromText(part.Trim(), item, scope, target)));
        if (text == "") return null;
        var at = Object(text, scope, target);
        // Takes the first component that fits, so the member's type may also be a base class or an
        // interface.
        return at.components.Find(type.IsInstanceOfType) ?? throw new FormatException($"'{text}' has no {type.Name}");
    }

    object? FromElement(XElement element, Type type, TemplateReader.Scope scope, object target)
    {
        if (!element.HasElements && !element.HasAttributes && ValueReader.CanRead(type)) return FromText(fill(element.Value, scope), type, scope, target);
        if (ItemType(type) is { } item)
            return MakeList(type, item, element.Elements().Select(entry => Entry(entry, item, scope, target)));
        // The element bears the member's name, so the record gets exactly the declared type. Only
        // list entries can choose a derived one.
        return Record(element, type, scope);
    }

    /// <summary>An entry is named after its type; one of a simple type holds its value as text.</summary>
    object? Entry(XElement entry, Type item, TemplateReader.Scope scope, object target)
    {
        string name = entry.Name.LocalName;
        if (AuthoredTypes.Record(name, item) is { } type) return Record(entry, type, scope);
        // The name is that of the runtime type: entries of a list of int are called Int32 or Item,
        // not int.
        if (name == item.Name || name == "Item") return FromText(fill(entry.Value, scope), item, scope, target);
        throw new FormatException($"expected entries of {item.Name}, found '{name}'");
    }

    object Record(XElement element, Type type, TemplateReader.Scope scope)
    {
        if (!AuthoredTypes.IsRecord(type)) throw new FormatException($"{type.Name} cannot be written as an element");
        // Members that the element does not mention keep what the constructor gave them.
        var record = Activator.CreateInstance(type)!;   // a record type is no Nullable
        SetAll(record, element, scope);
        return record;
    }

    /// <summary>'#path' from this file's root, '/path' from the scene's, '.' the object itself, anything else a template.</summary>
    SceneObject Object(string text, TemplateReader.Scope scope, object target)
    {
        // Needs text that is not empty, which both callers see to. With '.', "./Lid" searches the
        // component's own object for "/Lid"; inside a record the target is no component, so such
        // text goes to the library as a template path.
        SceneObject? found = text[0] switch
        {
            '#' => scope.Root.Find(text[1..]),
            '/' => Scene.Find(sceneRoots, text[1..]),
            '.' when target is Component component => component.Object.Find(text[1..]),
            _ => library.Find(text),
        };
        return found ?? throw new FormatException($"nothing at '{text}'");
    }

    /// <summary>Listeners as "#path Component.Method argument", several parted by ';'.</summary>
    EventObject Event(string text, Type type, TemplateReader.Scope scope, object target)
    {
        var result = (EventObject)Activator.CreateInstance(type)!;   // an event type is no Nullable
        foreach (var line in text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            // At most three parts, so the argument keeps its spaces: "#Door Door.Say come in"
            // gives "#Door", "Door.Say" and "come in". It cannot hold a ';', which has already
            // parted the listeners.
            var words = line.Split(' ', 3, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length < 2 || words[1].Split('.') is not [var componentName, var methodName])
                throw new FormatException($"'{line}': expected \"#path Component.Method\"");
            var at = Object(words[0], scope, target);
            var component = at.components.Find(c => c.GetType().Name == componentName)
                ?? throw new FormatException($"'{words[0]}' has no {componentName}");
            var method = FindMethod(component.GetType(), methodName)
                ?? throw new FormatException($"{componentName} has no method '{methodName}' with at most one argument");
            // Stays null when the line names no argument, even if the method has a parameter.
            object? argument = null;
            if (words.Length == 3)
                argument = method.GetParameters() is [var parameter]
                    ? FromText(words[2], parameter.ParameterType, scope, target)
                    : throw new FormatException($"{words[1]} takes no argument");
            result.authored.Add(new AuthoredCall(component, method, argument));
        }
        return result;
    }

    /// <summary>
    /// Climbs from the type to its bases, since reflection does not list a base's private methods
    /// on the derived type. The nearest level with a fitting method wins; within it, Open(int) is
    /// preferred to Open().
    /// </summary>
    internal static MethodInfo? FindMethod(Type type, string name)
    {
        for (Type? at = type; at is not null; at = at.BaseType)
        {
            var method = at.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(m => m.Name == name && m.GetParameters().Length < 2 && !m.ContainsGenericParameters)
                .MaxBy(m => m.GetParameters().Length);
            if (method is not null) return method;
        }
        return null;
    }

    /// <summary>
    /// Only arrays and List itself count; a class derived from List or an interface such as
    /// IReadOnlyList gives null.
    /// </summary>
    internal static Type? ItemType(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
        : null;

    /// <summary>
    /// Entries are often read lazily, in the loop below, so a bad one throws before any list is
    /// handed out. The array comes second because its length is known only then.
    /// </summary>
    internal static object MakeList(Type type, Type item, IEnumerable<object?> entries)
    {
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(item))!;   // List<T> always has a constructor
        foreach (var entry in entries) list.Add(entry);
        if (!type.IsArray) return list;
        var array = Array.CreateInstance(item, list.Count);
        list.CopyTo(array, 0);
        return array;
    }
}
