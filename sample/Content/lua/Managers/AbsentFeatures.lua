-- Features that this world does not have. Compiled code asks about them all the same, and goes on without an
-- answer: with false, 0 or an empty text, or with yes where it asks for permission. A world with such a feature gives it a
-- module of its own, and takes its names from this list.

local questions = [[
  CheckMercenaryFurySkillIsAutoByFightIdx CheckMercenaryWarPosIsUnlockBySkillSlot GetCurTimelineMercenaryActorId
  GetMercenaryFightIdxByMercenaryId GetMercenaryFurySkillSlotByFightIdx MercenaryManager_GetActorIDByMercenaryID
  MercenaryManager_GetMercenaryNameByID
  GetSuperNovaSkillIdBySkillSlot
  FashionManager_GetFashionNameWithColor ShowManager_GetFacadeName ShowManager_GetShowName ShowManager_GetSysIdStr
  GodWareManager_GetGodWareName GodWareManager_GetHasFinishShowGodWare HallowEquipManager_GetPositionName
  HallowEquipManager_GetSuitName SubstituteManager_GetSuitName
  ItemMgr_GetKungfuGodInstanceId ItemMgr_IsNeedShowRuneTips
  GuildBonfireDataManager_GetMeatNum ServerBossManager_CheckCanGetBox
  GetExtendPhoneInfo IsCanSDKPay
  SysOpenHelper_GetCustomSysHasOpened TaskHelper_GotoTask TransferMgr_GetTransferAvatarProperty
  TimelineLuaManager_PlayWeddingChapelTimeline
]]

local function no_answer() end

for question in questions:gmatch("%S+") do _G[question] = no_answer end
