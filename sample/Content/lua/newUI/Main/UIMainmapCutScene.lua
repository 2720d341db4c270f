-- The two buttons that a slow moment of a cut-scene asks for. Pressing one brings the usual pace back.

local Events = require("System.Events")
local Widgets = require("System.Widgets")

local BUTTONS = { CE_TIMELINE_LEFTBUTTON_STATE = "CutSceneLeftButton", CE_TIMELINE_RIGHTBUTTON_STATE = "CutSceneRightButton" }

local window, listener
local Part = {}

function Part.ctor(part)
  window, listener = part.Window, Events.Listener()
end

function Part.InitBehaviour()
  for event, name in pairs(BUTTONS) do
    local button = Widgets.Find(window, name)
    listener:On(event, function(is_shown) button:SetActive(is_shown) end)
    listener:On("CE_TIMELINE_FINISH", function() button:SetActive(false) end)
    Widgets.OnClick(window, name, function()
      button:SetActive(false)
      zr.CommonTool.TimeScale = 1
      zr.AudioManager.Instance:PlayBattleSFX("Assets/Res/Sound/sfx/harden.ogg", zr.SoundType.LocalPlayer)
    end)
  end
end

function Part.DestroyBehaviour()
  listener:Off()
end

return Part
