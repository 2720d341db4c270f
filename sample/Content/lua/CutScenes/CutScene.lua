-- What the scripts of cut-scenes share: the skip button, the hero's hat, holding the player, and fading the map in.

local Events = require("System.Events")
local Widgets = require("System.Widgets")

local INK = "#2C2A35"

local CutScene = {}

-- Cut-scenes dress the hero like the player, but leave out the hat.
local function put_on_hat(stage)
  local player = zr.Game.Instance:GetLocalPlayer()
  local hat = player and zr.DBAvatarPart.GetAvatarPartData(player.mAvatarCtrl:GetLatestAvatartProperty().HeadwearId)
  if not hat then return end
  local own = zr.LocalPlayerManager.Instance.LocalActorAttribute
  local hero = stage.Transform:Find(("Heroes/Hero_%d-%d"):format(own.Vocation, own.Gender))
  local worn = KilnEngine.ResourceLoader.Instance:LoadTemplate(("Assets/Res/%s.template"):format(hat.path))
  worn.Transform:SetParent(zr.ModelHelper.FindChildInHierarchy(hero, "head_link"), false)
end

function CutScene.SetSceneObject(object)
  Widgets.OnClick(object, "SkipButton", function() zr.TimelineManager.Instance:StopAll(true) end)
  put_on_hat(object)
end

-- Stops the player's input, which a cut-scene with buttons would leave on. The manager switches it on again at the end.
function CutScene.HoldPlayer()
  zr.GameInput.Instance:EnableInput(false, false)
end

-- Brings the map back slowly, since it would dazzle after a dark film.
function CutScene.FadeIn()
  Events.Fire("CE_PLAY_SCREEN_FADE_IN", INK)
end

return CutScene
