-- Texts in the player's language.

local Texts = {}

-- The text of a key, with the values in place of {0}, {1} and so on.
function Texts.Get(key, ...)
  local values, count = { ... }, select("#", ...)
  return (zr.TextHelper.GetConstText(key):gsub("{(%d)}", function(place)
    if place + 1 <= count then return tostring(values[place + 1]) end
    GameDebug.LogError(("%s has a place {%s}, but no value comes for it"):format(key, place))
  end))
end

-- For a text that has no key, and is known by its English words.
function Texts.Translate(text) return zr.TextHelper.GetTranslateText(text) end

-- Shows the text of a key for a moment, unless the same text still shows.
function Texts.Notify(key, ...)
  zr.UINotice.Instance:ShowMessage_showMaxOne(Texts.Get(key, ...), false)
end

return Texts
