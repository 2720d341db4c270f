using System.Numerics;
using Hearth;

// Data of the painting tool in scenes and assets. The game does not use it, but must be able to load it.

/// <summary>One tuft copied by the tool.</summary>
public class GrassCopy
{
    [Stored] public int mOneIndex;
    [Stored] public int mTwoIndex;
    [Stored] public string mName = "";
    [Stored] public Mesh? mMesh;
    [Stored] public Material? mMaterial;
    [Stored] public Color mTopColor = Color.White;
    [Stored] public Color mBottomColor = Color.White;
    [Stored] public Color mCacheTopColor = Color.White;
    [Stored] public Color mCacheBottomColor = Color.White;
    [Stored] public Matrix4x4 mMatrix4x4 = Matrix4x4.Identity;
    [Stored] public Vector3 mWorldPos;
}

/// <summary>The copied tufts of one group.</summary>
public class CacheGrassCopyUnion
{
    [Stored] public List<GrassCopy> mCacheGrassCopyList = [];
}

/// <summary>All copied tufts of a scene.</summary>
public class GrassCopyCacheList : Behaviour
{
    [Stored] public List<CacheGrassCopyUnion> mCacheGrassCopyUnionList = [];
}

/// <summary>The tool's brushes and colours.</summary>
public class GrassEditorSettings : DataAsset
{
    [Stored] public List<SceneObject?> UserAddObjects = [];
    [Stored] public List<Color> UserColors = [];
    [Stored] public Color TopColor = Color.White;
    [Stored] public Color BottomColor = Color.White;

    public void Clear()
    {
        UserAddObjects.Clear();
        UserColors.Clear();
        TopColor = BottomColor = Color.White;
    }
}

/// <summary>Marks ground that was painted with the tool.</summary>
public class Brume_TerrainPainter : Behaviour
{
}
