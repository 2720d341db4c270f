-- Describes a skill while its button is held or pointed at.
-- Of its parameters (skill, place, room, nothing, hovering, second skill) only the first is used: this window has a fixed place.

local SkillCard = require("Fight.SkillCard")

local window
local Tips = {}

function Tips.ctor(owner) window = owner end

function Tips.ResetUI() SkillCard.Fill(window, window, window.ShowParam[0]) end

return Tips
