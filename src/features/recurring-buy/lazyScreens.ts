/*
 * Wraps two detail pages in one lazy loader, so that they share a single list of names while each
 * page has its own import().
 */
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyDetail = lazyScreenWith(
  'botCopies',
  'bots',
  'botDetail',
  'botLife',
  'funds',
  'identity',
  'orderForms',
  'recurringBuyDetail',
  'recurringBuyForm',
  'recurringBuyLife',
  'recurringBuyRules',
);

export const screens = {
  EnhancedAipStakingDetailPage: lazyDetail(() => import('./detail/InterestDayPage')),
  EnhancedAipAdjustParamsList: lazyDetail(() => import('./detail/AdjustmentsPage')),
};
