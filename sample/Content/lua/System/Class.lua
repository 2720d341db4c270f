-- A small class helper.
--
--   local Lamp = class()            -- or class(Vessel)
--   function Lamp:Init(object) self.object = object end
--   local lamp = Lamp.New(object)
--
-- New takes no self: the game calls it as module.New(object) when a component starts.

return function(base)
  local new_class = setmetatable({ Base = base }, base)
  new_class.__index = new_class

  function new_class.New(...)
    local instance = setmetatable({}, new_class)
    if instance.Init then instance:Init(...) end
    return instance
  end

  return new_class
end
