using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;
using Net;
using zr;

/// <remarks>The look: icon, name and a light on the ground; for a boss's chip, a flame and its owner's name.</remarks>
public partial class DropComponent
{
    /// <summary>Name of the root's child that holds the light on the ground.</summary>
    internal const string EffectHolder = "EffectSceneObject";

    private const string ChipEffect = "L_Effects/Templates/Skill/Boss/EF_boss_hunpo_0.template";
    private const string ExperienceEffect = "Assets/Res/L_Effects/Templates/UI/EF_ui_jingyansaluo_dimian.template";
    private const int MostChipEffects = 5;
    private const int PlateButtonFontSize = 18;

    /// <summary>By colour type: the name's colour, and the suffix of the ground effect.</summary>
    private static readonly (Color32 Text, string Effect)[] _qualities =
    [
        (new(114, 114, 114, 255), ""), (new(75, 163, 33, 255), "_green"), (new(0, 131, 255, 255), "_blue"), (new(205, 0, 208, 255), "_purple"),
        (new(221, 176, 0, 255), "_gold"), (new(255, 0, 0, 255), "_red"), (new(255, 113, 0, 255), "_redgold"),
    ];

    /// <summary>Changes with each look and at its end, so that a late load never changes the object's next drop.</summary>
    private uint _ticket;

    private AssetResource? _icon;
    private SceneObject? _chipEffect;

    public Color GetGoodsColorByTypeId(uint typeId) => QualityOf(typeId).Text;

    private static (Color32 Text, string Effect) QualityOf(uint typeId) =>
        GoodsHelper.GetGoodsColorTypeByTypeId(typeId) is var type && type < _qualities.Length ? _qualities[type] : (Color.White, "");

    private static void Attach(SceneObject effect, Transform? parent, Vector3 place)
    {
        effect.Transform.SetParent(parent);
        (effect.Transform.LocalPosition, effect.Transform.LocalRotation, effect.Transform.LocalScale) = (place, Quaternion.Identity, Vector3.One);
        effect.SetLayerOfTree(Layers.Ground);
    }

    private void ShowAsChip(string owner)
    {
        DropLook();
        GetComponent<Sprite3DEx>()?.SetTexture(null, "");
        var bar = SceneObject.AddComponent<UIDropAffiBar>();
        bar.AffiPlayerName = string.Format(zr.TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_43"), zr.TextHelper.PlainName(owner));
        bar.Offset = new Vector3(0, 0.8f, 0);
        bar.Visible = true;

        var ticket = _ticket;
        EffectManager.Instance.GetEffectEmitter(ChipEffect, MostChipEffects).CreateInstance(effect =>
        {
            if (ticket != _ticket || !this.IsAlive())
            {
                Destroy(effect);
                return;
            }

            Attach(_chipEffect = effect, _root, new Vector3(0, 0.71f, 0));
            effect.SetActive(true);
        });
    }

    private void ShowAsGoods(PkgDropGive record)
    {
        DropLook();
        var (color, effect) = QualityOf(record.gid);
        ResourceLoader.Instance?.StartRoutine(LoadGroundEffect(
            record.type == GameConst.GIVE_TYPE_EXP ? ExperienceEffect : $"Assets/Res/L_Effects/Templates/Scene/EF_wupin_diaoluo{effect}.template",
            _ticket));
        if (GetComponent<Sprite3DEx>() is { } sprite)
        {
            SceneObject.SetActive(true);
            MainGame.GlobalComp?.StartRoutine(LoadIcon(sprite, GoodsHelper.GetGoodsIconId(record.gid), _ticket));
        }

        var plate = SceneObject.AddComponent<UI3DText>();
        plate.ShowFrame(false, true);
        plate.SetButtonStyle("", "", PlateButtonFontSize, Color.White, Vector3.Zero);
        plate.ShowPreBGSprite = false;
        plate.Text = (record.type == GameConst.GIVE_TYPE_MONEY ? $"<color=#FFFFFF>{record.num}</color>" : "")
            + GoodsHelper.GetGoodsNameByTypeId_blackBkg(record.gid);
        plate.TextColor = color;
        plate.Offset = new Vector3(0, 0.6f, 0);
        plate.SetClickCallback(() => Fight.LocalPlayer?.MoveCtrl?.TryWalkToAlong(Transform.Position));
    }

    private IEnumerator LoadGroundEffect(string path, uint ticket)
    {
        var loaded = new TemplateResource();
        yield return ResourceLoader.Instance!.load_template(path, loaded);
        if (!loaded.obj_.IsAlive())
            yield break;

        if (ticket == _ticket && _root.IsAlive())
            Attach(loaded.obj_, _root.Find(EffectHolder), Vector3.Zero);
        else
            DestroyNow(loaded.obj_);
    }

    private IEnumerator LoadIcon(Sprite3DEx sprite, uint iconId, uint ticket)
    {
        sprite.RenderEnable = false;
        var icon = GoodsHelper.GetIconInfo(iconId);
        var loaded = new AssetResource();
        yield return ResourceLoader.Instance!.load_asset(icon.MainTexturePath, typeof(Texture), loaded);
        if (loaded.asset_ is not Texture texture)
        {
            GameDebug.LogError("LoadDropIcon is failed");
            yield break;
        }
        if (ticket != _ticket || !sprite.IsAlive())
        {
            loaded.destroy();
            yield break;
        }

        _icon = loaded;
        sprite.SetTexture(texture, icon.MainTexturePath);
        sprite.UVOffset = icon.IconRect;
    }

    private void DropLook()
    {
        _ticket++;
        _icon?.destroy();
        DestroyNow(_chipEffect);
        (_icon, _chipEffect) = (null, null);
    }
}
