-- What a piece of equipment gives.

return require("Goods.TipsCard")()
