-- The button of the main display that uses or gathers what is at hand, and the bar that runs meanwhile.

local Widgets = require("System.Widgets")
local Events = require("System.Events")
local People = require("Managers.People")

local window, button, bar, fill
local thing      -- what a task asks the player to use; it comes first
local gatherable -- text, picture and id
local gathered   -- the gatherable that was offered last, once its button is gone
local listener = Events.Listener()
local UsePrompt = {}

local function dress(icon, caption, picture, text)
  Widgets.Get(window, icon, "Image").Sprite = window:LoadSprite(picture)
  Widgets.Text(window, caption, text)
  window:FindChild(caption):SetActive(text ~= "")
end

local function is_fallen()
  local player = zr.Game.Instance:GetLocalPlayer()
  return player ~= nil and player:IsDead()
end

local function refresh()
  local offer = thing and { text = thing.Define.ConstBtnText, picture = thing.Define.ConstBtnPic } or gatherable
  button:SetActive(offer ~= nil and not bar.ActiveSelf and not is_fallen())
  if offer then dress("UseIcon", "UseCaption", offer.picture, offer.text) end
end

local function offer_thing(npc)
  thing = npc
  refresh()
end

local function on_gatherable(_, args)
  local id = args:GetMoreParam(3)
  if args:GetMoreParam(0) then
    gatherable = { text = args:GetMoreParam(1), picture = args:GetMoreParam(2), id = id }
  elseif gatherable and (id == 0 or id == gatherable.id) then
    gathered, gatherable = gatherable, nil
  end
  refresh()
end

-- Whoever still stands at a bush when the bar ends may go on.
local function offer_again()
  local object = gathered and zr.Dungeon.CollectionObjectManager.Instance:GetCollectionObject(gathered.id)
  local gathering = object and object.Gathering
  if gathering and gathering.IsTouching then gatherable = gatherable or gathered end
end

-- values: whether the bar runs, how far it is, its caption, its picture.
local function on_bar(_, args)
  local values = args.Value
  local was_broken_off = bar.ActiveSelf and not values[0] and fill.FillAmount < 0.95
  if values[0] and not bar.ActiveSelf then dress("BarIcon", "BarCaption", values[3], values[2]) end
  if values[0] ~= bar.ActiveSelf then
    bar:SetActive(values[0])
    if not values[0] then offer_again() end
    refresh()
  end
  fill.FillAmount = values[1]
  if was_broken_off then offer_thing(People.ThingAtHand()) end
end

local function on_pressed()
  if thing then
    thing:OnClicked()
  elseif gatherable then
    Events.Fire("INTERACT_BUTTON_CLICK_CALLBACK", gatherable.id)
  end
end

local function listen()
  listener:On("INTERACT_TASK_NPC_TOUCHED", offer_thing)
  listener:On("INTERACT_TASK_NPC_UNTOUCHED", function(npc) if npc == thing then offer_thing(nil) end end)
  listener:On("TASK_CHANGED", function() offer_thing(People.ThingAtHand()) end)
  listener:On("CE_START_SWITCHSCENE", function() offer_thing(nil) end)
  listener:OnAny({ "CE_LOCAL_PLAYER_NWAR_DEAD", "CE_LOCAL_PLAYER_NWAR_REVIVE" }, refresh)
  listener:On("SHOW_INTERACT_BUTTON", on_gatherable)
  listener:On("CONTROL_COMMON_SLIDER", on_bar)
end

function UsePrompt.ctor(part) window = part.Window end

function UsePrompt.InitBehaviour()
  button, bar, fill = window:FindChild("UseButton"), window:FindChild("UseBar"), Widgets.Get(window, "BarFill", "Image")
  Widgets.OnClick(window, "UseButton", on_pressed)
end

function UsePrompt.EnableBehaviour(on)
  listener:Off()
  if on then listen() end
  thing, gatherable, gathered = nil, nil, nil
  bar:SetActive(false)
  refresh()
end

function UsePrompt.DestroyBehaviour() listener:Off() end

return UsePrompt
