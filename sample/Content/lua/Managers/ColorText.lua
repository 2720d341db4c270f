-- Puts colours into texts.

local colors = require("LuaDB.TextColors")

local ColorText = {}

local function ground(is_light) return is_light and "light" or "dark" end

-- Replaces the colours that a text names: <c=ember>...</c>. Unknown names stay as they are.
function ColorText.Replace(text, is_light)
  local replaced = text:gsub("<c=(%a+)>(.-)</c>", function(name, inner)
    local color = colors.names[name]
    return color and ("<color=%s>%s</color>"):format(color[ground(is_light)], inner)
  end)
  return replaced
end

function ColorText.QualityName(quality)
  return colors.qualities[quality] or colors.qualities[0]
end

-- What opens the colour of a quality; "</color>" closes it.
function ColorText.OpenQuality(quality, is_light)
  return ("<color=%s>"):format(colors.names[ColorText.QualityName(quality)][ground(is_light)])
end

return ColorText
