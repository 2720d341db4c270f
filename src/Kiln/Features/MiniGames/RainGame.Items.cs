/*
 * Items circulate between _idle and the screen: Drop takes one from the stack or clones the
 * template, Dress restores its look, and Move sends it down. When a move ends, PutAway hides the
 * item and pushes it back. A tap that counts calls Burst, which swaps the fall for a short stay on
 * the spot. Drop relies on _itemTemplate and _size, which OnStart sets.
 */
using System.Numerics;
using Hearth;
using zr.ui.wui;

/// <summary>The falling items, which are reused. Places count from the upper left corner.</summary>
public partial class RainGame
{
    /// <summary>How far above the picture a drop starts.</summary>
    public const float CellHeight = 109;

    private const float EndBelowPicture = 120;
    private const float BurstSeconds = 1;
    private const string FallingClip = "UIGuildRedPacketRainWindow_dou", BurstClip = "UIGuildRedPacketRainWindow_dianji";

    private static readonly Vector3 _outOfSight = new(1000, 1000, 0);

    private readonly Stack<DropItem> _idle = [];
    private SceneObject? _itemTemplate;
    private Vector2 _size;

    /// <summary>A falling packet or bomb.</summary>
    public sealed class DropItem
    {
        public DropType type;
        public required SceneObject go;
        public required SceneObject imageContainer;
        public required Image image;
        public ClipAnimation? animation;
        public ColumnData? column;
    }

    private void Drop(DropType type, ColumnData column)
    {
        // Raised here and lowered in PutAway; ChooseColumn looks for the lowest number, so an
        // unmatched change would skew its choice.
        column.num++;
        column.lastTime = Now;
        var item = _idle.TryPop(out var idle) ? idle : MakeItem();
        (item.type, item.column) = (type, column);
        Dress(item);
        item.go.Transform.LocalPosition = new Vector3(column.posX, CellHeight, 0);
        // Y goes negative downwards: with a picture 600 high, the item moves from 109 to -720 in
        // DROP_TIME seconds.
        Move(item, new Vector3(column.posX, -EndBelowPicture - _size.Y, 0), DROP_TIME);
    }

    private DropItem MakeItem()
    {
        var go = Clone(_itemTemplate!);
        go.Transform.SetParent(_itemTemplate!.Transform.Parent, false);
        var container = UIHelper.FindChild(go, "ImageContainer")!;
        var picture = UIHelper.FindChild(container, "Image")!;
        var item = new DropItem
        {
            go = go,
            imageContainer = container,
            image = picture.GetComponent<Image>()!,
            animation = go.GetComponentInChildren<ClipAnimation>(true),
        };
        // Attached once, when the item is made; in Dress, each reuse would add another handler and
        // one tap would count several times.
        EventTriggerListener.GetListener(picture)!.onPointerDown += _ => OnTapped(item);
        return item;
    }

    private void Dress(DropItem item)
    {
        item.go.SetActive(true);
        (item.imageContainer.Name, item.image.Sprite) = item.type switch
        {
            DropType.BIG_PACKED => ("Big", BigImage),
            DropType.SMALL_PACKED => ("Small", SmallImage),
            _ => ("Boom", GlueImage),
        };
        item.image.SetNativeSize();
        (item.image.RaycastTarget, item.image.Color) = (true, Color.White);
        item.go.Transform.LocalScale = item.image.Transform.LocalScale = Vector3.One;
        item.animation?.Play(FallingClip);
    }

    private void Burst(DropItem item)
    {
        // Keeps a second tap during the burst from scoring; Dress turns it on again.
        item.image.RaycastTarget = false;
        item.animation?.Play(BurstClip);
        // The goal is the present place, so the item stands still while it bursts, and PutAway
        // runs at the end of this move instead of the fall.
        Move(item, item.go.Transform.LocalPosition, BurstSeconds);
    }

    /// <summary>Replaces the item's previous move, and what was to happen at its end.</summary>
    private void Move(DropItem item, Vector3 goal, float seconds) => TweenPosition.Begin(item.go, seconds, goal).onFinished = _ => PutAway(item);

    private void PutAway(DropItem item)
    {
        item.go.Transform.LocalPosition = _outOfSight;
        item.animation?.Stop();
        item.column!.num--;
        _idle.Push(item);
    }
}
