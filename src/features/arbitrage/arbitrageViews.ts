/*
 * Gathers the parts by which the general bot pages show and control arbitrage bots.
 */
import type { BotView } from '@/features/bots';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { arbitrageMore } from './arbitrageMore';
import { arbitragePicture } from './arbitragePicture';
import { arbitrageWork } from './arbitrageWork';
import { ArbitrageCardBody } from './card/ArbitrageCardBody';
import { WorkPanel } from './card/WorkPanel';
import { stopArbitrage } from './life/endWork';

/**
 * The detail page is imported through a function, so its code is not loaded together with this
 * table.
 */
const common = {
  CardBody: ArbitrageCardBody,
  Detail: lazyScreenWith('arbitrageRecords')(() => import('./detail/FutureSpotDetail')),
  workOf: arbitrageWork,
  WorkPanel,
  stop: stopArbitrage,
  more: arbitrageMore,
  usePicture: arbitragePicture,
};

/**
 * Both kinds share one object, so a change to it affects both. The parts tell the kinds apart by
 * the bot they receive.
 */
export const views: { fsa: BotView<'fsa'>; cm_fsa: BotView<'cm_fsa'> } = { fsa: common, cm_fsa: common };
