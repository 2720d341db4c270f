-- The names, bars and numbers that hang over the world. They are seen while nobody needs a free view of it.

local Plates = {}

local WINDOWS = { "UIHudActorWindow", "UIFightEffectWindow" }

local hidden_for = {}

-- who: such as "talk". Nobody can show them before all others are done, too.
function Plates.Hide(who, is_hidden)
  hidden_for[who] = is_hidden or nil
  for _, name in ipairs(WINDOWS) do
    local window = zr.ui.wui.UIManager.Instance:GetWindow(name)
    if window then window:GetCanvas().Enabled = next(hidden_for) == nil end
  end
end

return Plates
