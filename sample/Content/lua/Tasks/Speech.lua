-- Fills the sheet of a talk (L_UI/Tasks/Talk): who speaks, and the words, which appear as fast as they are said.

local Events = require("System.Events")
local Plates = require("Managers.Plates")
local RoleLuaHelper = require("Managers.RoleLuaHelper")
local Widgets = require("System.Widgets")
local Tables = require("System.Tables")
local Answer = require("Tasks.Answer")

local Speech = class()

local TICK = 30             -- milliseconds
local LETTERS_A_SECOND = 70
local NOD = 0.035           -- by how much a speaker's plate grows with each syllable
local names_return = Events.Listener()
local OTHER, SELF = Hearth.Color(0.78, 0.39, 0.23, 1), Hearth.Color(0.18, 0.31, 0.58, 1)

function Speech:Init(window)
  self.window = window
  self.words = Widgets.Get(window, "Words", "Label")
  self.plates = { [false] = window:FindChild("Other"), [true] = window:FindChild("Self") }
end

local function portrait_of(actor_id)
  local actor = Tables.Row("data_actor", actor_id)
  local model = actor and Tables.Row("model", actor.model_id)
  return model and model.icon or ""
end

-- Those who follow the same task stand in the same place, one inside the other. Afterwards, culling decides anew who is seen.
local function show_other_players(window, are_shown)
  local culling = zr.CullManager.Instance
  culling:SwitchOff(window.mWndName, not are_shown)
  if are_shown then
    culling:SetDirty()
    culling:OnUpdate(0)
    return
  end
  for _, player in pairs(zr.ActorManager.Instance.PlayerSet) do
    if not player.IsLocalPlayer and not player:IsClientModel() then player.mVisibleCtrl:SetActorVisible(false, zr.VisiblePriority.CULL) end
  end
end

local function own_portrait(window)
  local player = zr.Game.Instance:GetLocalPlayer()
  return RoleLuaHelper.Portrait(window, player.VocationID, player.SexType, RoleLuaHelper.HairOf(player))
end

-- speaker: name, title, actor_id and is_self. The player stands on the right, everybody else on the left.
function Speech:Introduce(speaker)
  -- Only windows of systems give way by themselves, and the forecast is not one.
  zr.ui.wui.UIManager.Instance:CloseWindow("UIForecastWindow")
  self.has_begun = true
  names_return:Off()
  -- Two who talk stand so close that their names would lie on each other.
  Plates.Hide("talk", true)
  show_other_players(self.window, false)

  local is_self = speaker.is_self == true
  local portrait = is_self and own_portrait(self.window) or self.window:LoadSprite(portrait_of(speaker.actor_id))
  self.plate = self.plates[is_self]
  self.plate:SetActive(portrait ~= nil)
  self.plates[not is_self]:SetActive(false)
  Widgets.Get(self.plate, "Face", "Image").Sprite = portrait
  self.window:FindChild("CloseButton"):SetActive(not is_self)

  local title = (speaker.title or "") ~= "" and "   <size=14>" .. speaker.title .. "</size>" or ""
  Widgets.Text(self.window, "Speaker", "<b>" .. speaker.name .. "</b>" .. title)
  local ribbon = Widgets.Get(self.window, "Ribbon", "Image")
  ribbon.Color = is_self and SELF or OTHER
  ribbon.SceneObject:SetActive(speaker.name ~= "")
end

-- on_said is called when all of the text is there.
function Speech:Say(text, on_said)
  self:Hush()
  self.text, self.on_said = text, on_said
  local seconds = (utf8.len(text) or 0) / LETTERS_A_SECOND
  self.timer = Utils.Timer(seconds * 1000, false, TICK, function(left)
    if left > 0 then self:Show(seconds - left / 1000) else self:Complete() end
  end)
  self:Show(0)
end

-- What is not said yet is there but unseen, so that no word jumps to another line.
function Speech:Show(seconds)
  local cut = utf8.offset(self.text, math.floor(seconds * LETTERS_A_SECOND) + 1) or #self.text + 1
  self.words.Text = self.text:sub(1, cut - 1) .. "<color=#00000000>" .. self.text:sub(cut) .. "</color>"
  self:Nod(math.abs(math.sin(seconds * 14)))
end

function Speech:Nod(part)
  self.plate.Transform.LocalScale = Hearth.Vector3(1 + NOD * part / 3, 1 + NOD * part, 1)
end

function Speech:IsSpeaking() return self.timer ~= nil end

function Speech:Complete()
  self:Hush()
  self.words.Text = self.text
  self:Nod(0)
  if self.on_said then self.on_said() end
end

function Speech:Hush()
  if self.timer then self.timer:Destroy() end
  self.timer = nil
end

-- A window may end its speech again when it is destroyed. By then, the names may be hidden for a cut-scene.
function Speech:End()
  self:Hush()
  if self.has_begun then
    Answer.Await(names_return, function() Plates.Hide("talk", false) end)
    show_other_players(self.window, true)
  end
  self.has_begun = false
end

return Speech
