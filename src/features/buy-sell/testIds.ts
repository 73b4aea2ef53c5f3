export const buySellIds = { toPro: 'buy-sell-to-pro' };
