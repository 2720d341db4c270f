-- Puts goods into the slots of a window.

local Widgets = require("System.Widgets")

local Slots = {}

local Slot = zr.ui.UIItemNewSlot
local PLAIN, WITH_TIPS = 1, 2

function Slots.Get(root, name) return Slot.Bind(Widgets.Find(root, name)) end

-- Without goods the slot is left empty.
function Slots.Fill(slot, goods, opens_tips)
  if not goods or slot.Gid ~= goods.type_idx then slot:Clear() end
  if not goods then return end
  slot:SetShowCdImage(true)
  slot:setItemInfo(goods, Slot.CreateUIItemTypeParse(opens_tips and WITH_TIPS or PLAIN))
end

return Slots
