using Hearth;

namespace KilnEngine;

/// <summary>Holds the object that a load made from a template.</summary>
[ScriptVisible]
public class TemplateResource
{
    /// <summary>None when the template could not be loaded.</summary>
    public SceneObject? obj_;
}
