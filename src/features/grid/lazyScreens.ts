import { lazyScreenWith } from '@/ui/lazyScreen';
import './detail/routes';

const lazyScreen = lazyScreenWith('bots', 'botDetail', 'botLife', 'orderForms');

const lazyRecordScreen = lazyScreenWith('gridRecords', 'bots', 'botDetail', 'botLife', 'orderForms');

export const screens = {
  gridProDetail: lazyScreen(() => import('./detail/GridProDetailScreen')),
  GridPositionChangeRecordPage: lazyRecordScreen(() => import('./records/GridPositionRecordPage')),
  gridLoanInterestPage: lazyRecordScreen(() => import('./records/GridLoanInterestPage')),
  MarginSetting: lazyRecordScreen(() => import('./margin/MarginSettingPage')),
};
