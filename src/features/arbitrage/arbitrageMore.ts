import { navigate } from '@/core/navigation/navigate';
import { addOperation, type Desk, type Operation, reduceOperation, stopOperation } from '@/features/bots';
import { ExchangeOrderStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { type ArbitrageBot, isUsdtMargined, type UsdtArbitrage } from './arbitrageBot';
import { stopArbitrage } from './life/endWork';
import { openAddSheet } from './life/FSAAddPositionSheet';
import { openProfitSheet } from './life/FSAProfitWithdrawSheet';
import { openReduceSheet } from './life/FSAReducePositionSheet';

/**
 * Operations that only USDT-margined bots have. Coin-margined bots have their coins as margin, and pay out their profit
 * on their page.
 */
const usdtOperations = (bot: UsdtArbitrage, desk: Desk): readonly Operation[] => [
  {
    type: 'margin',
    name: 'fsa_order_operation_margin',
    icon: 'layers',
    run() {
      desk.sheet.dismissAll();
      navigate('FSAOrderMarginPage', { params: bot });
    },
  },
  { type: 'release', name: 'grid_pro_profit_extract', icon: 'coins', run: () => openProfitSheet(bot, desk) },
];

/** Operations that the user can do with an arbitrage bot. A bot that is changing its position can only be stopped. */
export function arbitrageMore(bot: ArbitrageBot, desk: Desk): readonly Operation[] {
  if (bot.state !== ExchangeOrderStatus.submitted) return [];
  const stop = stopOperation(desk, () => stopArbitrage(bot, desk));
  if (bot.innerStatus !== OrderInnerStatus.running) return [stop];
  return [
    stop,
    addOperation(() => openAddSheet(bot, desk)),
    reduceOperation(() => openReduceSheet(bot, desk)),
    ...(isUsdtMargined(bot) ? usdtOperations(bot, desk) : []),
  ];
}
