using System.Collections;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>A loaded part, ready to replace a model's part with the same name.</summary>
/// <param name="Asset">The template that holds the new part.</param>
internal sealed record PartSwap(SceneObject Model, Transform OldPart, SceneObject Asset, Transform NewPart)
{
    /// <summary>The bones that move the old part until the swap.</summary>
    public Transform?[]? OldBones { get; } = OldPart.GetComponent<SkinnedRenderer>()?.Bones.ToArray();

    /// <summary>Loads a part's template, which then stays loaded for as long as the model exists.</summary>
    /// <param name="findModel">Called after the load; returns null if the model has gone.</param>
    /// <param name="ready">Not called after a failure.</param>
    public static IEnumerator Load(string path, string partName, Func<SceneObject?> findModel, Action<PartSwap> ready)
    {
        var handle = new AssetResource();
        yield return ResourceLoader.Instance?.load_asset(ModelNodes.AssetPath(path), typeof(SceneObject), handle);
        if (handle.asset_ is not SceneObject asset)
        {
            GameDebug.LogError($"the res {path} does not exist");
            yield break;
        }
        if (findModel() is not { } model || ModelNodes.FindPart(model, partName) is not { } oldPart
            || ModelNodes.FindPart(asset, partName) is not { } newPart)
        {
            handle.destroy();
            yield break;
        }

        // A pooled model is dressed again for each wearer, and may still hold the template from an earlier one.
        var isHeld = ResourceUtilEx.Instance?.Hosts(model, asset) == true;
        if (!isHeld)
            ResourceUtilEx.Instance?.host_res_to_gameobj(model, handle);
        ready(new PartSwap(model, oldPart, asset, newPart));
        if (isHeld)
            handle.destroy();
    }

    public void Apply() =>
        AvatarUtils.ReplaceSkinnedMesh(OldBones, Model, OldPart.GetComponent<SkinnedRenderer>(), NewPart.GetComponent<SkinnedRenderer>());
}
