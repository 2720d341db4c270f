-- The functions by which the game starts and drives the scripts.
--
-- A manager is a module with any of these functions: Start (once), Update (each frame) and Reset. A reset forgets
-- what belongs to the player. After it comes a login, another role or a new connection, and the server tells all again.

local Modules = require("System.Modules")
require("System.GameStates")
require("System.LevelNodes")
require("Managers.AbsentFeatures")

Modules.Load {
  "System.Events",
  "Managers.ActivityManager",
  "Managers.SystemRoutes",
  "Managers.WindowKeys",
  "Managers.WorldSounds",
  "Managers.CutScenes",
  "Managers.Steering",
  "Managers.WayView",
  "Managers.ItemMgr",
  "Managers.BetterEquipment",
  "Managers.Shop",
  "Managers.Chat",
  "Managers.ChatVoice",
  "Managers.Announcements",
  "Managers.Mail",
  "Managers.Team",
  "Managers.WeddingMgr",
  "Managers.VipManager",
  "Managers.TransferMgr",
  "Managers.InstanceHelper",
  "Instance.Travel",
  "Instance.LevelEvents",
  "Instance.Visit",
  "Instance.GreatKiln",
  "Instance.Ladder",
  "Managers.LoginQueue",
  "Managers.TaskHelper",
  "Managers.People",
  "Managers.RoleLuaHelper",
  "Managers.LevelUp",
  "Managers.NewSkills",
  "Managers.MechaForm",
  "Managers.Companion",
  "Managers.Mounts",
  "Managers.BossChips",
  "Managers.Statues",
  "Managers.Revival",
  "Managers.PlayerKill",
  "Developers.DebugCommands",
}

function Main()
  Modules.Run("Start")
end

function Main_Update()
  Modules.Run("Update")
end

function Main_Reset()
  Modules.Run("Reset")
end
