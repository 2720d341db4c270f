-- The mounts, and the choice of the one that is ridden.

return require("Fight.CompanyCards")(require("Managers.Mounts"), "data_grow_skin", "MOUNTS_YOURS")
