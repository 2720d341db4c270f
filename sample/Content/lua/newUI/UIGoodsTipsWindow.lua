-- What there is to know about goods that are not worn.

return require("Goods.TipsCard")()
