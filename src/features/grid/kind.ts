import { loadTexts } from '@/core/i18n/texts';
import type { BotKind } from '@/features/bots';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

type SpotGrid = typeof ExchangeOrderType.gridV4;

/** Buys low and sells high between two prices. */
export const gridKind: BotKind<SpotGrid> = {
  orders: {
    [ExchangeOrderType.gridV4]: {
      name: 'grid_trading_v3',
      detail: ({ id, base, quote, orderType, key_id: keyId }) => [
        'gridProDetail',
        { orderId: id, orderType, base, quote, keyId },
      ],
      async load() {
        const [view] = await Promise.all([import('./gridV4View'), loadTexts('bots', 'botDetail')]);
        return view;
      },
    },
  },
  forms: {},
  lines: {},
};
