using System.Numerics;
using Hearth;

namespace zr.Dungeon;

/// <summary>A thing in the scene that can be gathered: its model, its name, and the component for gathering.</summary>
/// <remarks>The server calls such things bars. If the table has no row for a thing, it stays an empty object.</remarks>
[ScriptVisible]
public class CollectionObject : ILevelObject
{
    private CollectionRow? _row;
    private GuildBossFireComponent? _bossFire;

    /// <summary>Objects from level data never know their gathering limit.</summary>
    public CollectionObject(Tessel.Collection node) : base(node) => Init((uint)node.Id, 0, 0, node.ExcelId);

    public CollectionObject(int id, uint maxTimes, uint doneTimes, uint excelId, Vector3 position)
        : base(id, "Collection_" + id, position, Quaternion.Identity, Vector3.One) => Init((uint)id, maxTimes, doneTimes, excelId);

    /// <summary>Null without a row, and once the object is destroyed.</summary>
    public CollectionObjectBehaviour? Gathering => BindSceneObject.IsAlive() ? BindSceneObject.GetComponent<CollectionObjectBehaviour>() : null;

    public void Init(uint id, uint maxTimes, uint doneTimes, uint excelId)
    {
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SETTING_QUALITY_CHANGED, OnQualityChanged);
        if ((_row = CollectionRow.Find(excelId)) is not { } row)
            return;

        if (row.Class == CollectionClass.GuildBossFire)
        {
            _bossFire = BindSceneObject.AddComponent<GuildBossFireComponent>();
            _bossFire.Init(id);
        }

        // Before the model, which may load at once and notify this component.
        var gathering = BindSceneObject.AddComponent<CollectionObjectBehaviour>();
        gathering.Init(id, maxTimes, doneTimes, excelId);
        gathering.SetSliderObj(this);
        UpdateModel();

        if (row.HeadName.Length > 0)
        {
            var plate = BindSceneObject.AddComponent<UI3DText>();
            plate.ResetStyleInfo(new UI3DText.StyleInfo { Offset = row.HeadOffset }, null);
            plate.Text = row.HeadName;
            ShowWhatIsLeft(maxTimes, doneTimes);
        }
        if (row.Class == CollectionClass.EscortTrap && Tessel.DataManager.Instance.Data.GetNode<Tessel.Tag>(Id) is { } tag)
            transform.Rotation = tag.Rotation;
    }

    /// <summary>Loads the model for the graphics level, replacing the current one or one still loading.</summary>
    public void UpdateModel()
    {
        TemplateLoad?.Stop();
        DestroyModel();
        if (_row != null && BindSceneObject.IsAlive())
        {
            TemplateLoad = LevelObjectHelper.SetObjectTemplate(
                BindSceneObject, new Tessel.NodeTemplateInfo { TemplateFile = _row.Template }, () => _bossFire?.OnResLoaded());
        }
    }

    /// <summary>Sets the bar under the name, from 0 to 1, if there is one.</summary>
    public void ChangeSlider(float value)
    {
        if (!IsShowSlider() || !BindSceneObject.IsAlive() || BindSceneObject.GetComponent<UI3DText>()?.mCollectionBar is not { } bar)
            return;

        bar.SceneObject.SetActive(true);
        bar.Value = value;
    }

    public bool IsShowSlider() => _row is { ShowsWhatIsLeft: true };

    public bool IscContinueAcquisition() => _row is { GoesOnByItself: true };

    /// <summary>Whether the player's gathering ends once another player has finished. False for things that do not run out.</summary>
    public bool IsInterruptCollectWhenOtherFinish() =>
        _row is { Class: not (CollectionClass.SaintBeastBox or CollectionClass.GuildBonfire or CollectionClass.WeddingFoods) };

    public override void CleanUp()
    {
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_SETTING_QUALITY_CHANGED, OnQualityChanged);
        base.CleanUp();
    }

    internal void ShowWhatIsLeft(uint maxTimes, uint doneTimes)
    {
        if (maxTimes > 0)
            ChangeSlider(((float)maxTimes - doneTimes) / maxTimes);
    }

    private void OnQualityChanged(CEventBaseArgs? args) => UpdateModel();
}
