-- The companions, and the choice of the one that comes along.

return require("Fight.CompanyCards")(require("Managers.Companion"), "data_pet", "COMPANIONS_WITH_YOU")
