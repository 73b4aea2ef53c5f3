/*
 * Gathers the bot types in one list and finds the kind that handles a given order type. Each kind
 * names its order types itself, so the lookup needs no table of its own.
 */
import { arbitrageKind } from './arbitrage/arbitrageKind';
import type { BotKind } from './BotKind';
import { borrowingGridKind } from './borrowingGrids/borrowingGridKind';
import { conditionalKind } from './conditional/conditionalKind';
import { futuresGridKind } from './futuresGrid/futuresGridKind';
import { futuresTradeKind } from './futuresTrade/futuresTradeKind';
import { gridKind } from './grid/gridKind';
import { hedgeGridKind } from './hedgeGrid/hedgeGridKind';
import { infinityGridKind } from './infinityGrid/infinityGridKind';
import { martingaleKind } from './martingale/martingaleKind';
import { olderGridKind } from './olderGrids/olderGridKind';
import { rebalanceKind } from './rebalance/rebalanceKind';
import { recurringBuyKind } from './recurringBuy/recurringBuyKind';
import { reverseGridKind } from './reverseGrid/reverseGridKind';
import { twapKind } from './twap/twapKind';

/** All types of bots. A new type needs a folder next to this file and an entry here. */
export const botKinds: readonly BotKind[] = [
  gridKind,
  reverseGridKind,
  infinityGridKind,
  olderGridKind,
  borrowingGridKind,
  martingaleKind,
  recurringBuyKind,
  twapKind,
  rebalanceKind,
  arbitrageKind,
  conditionalKind,
  futuresGridKind,
  futuresTradeKind,
  hedgeGridKind,
];

/**
 * Takes unchecked input: a value that equals none of the listed types gives undefined, which the
 * caller has to handle. The comparison is strict, and if two kinds claimed the same type, the
 * earlier one in the list would win.
 */
export const kindOf = (type: unknown): BotKind | undefined =>
  botKinds.find(({ types }) => types.some((word) => word === type));
