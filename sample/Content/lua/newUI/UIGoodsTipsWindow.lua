-- What there is to know about goods that cannot be worn.

return require("Goods.TipsCard")()
