/*
 * Maps screen names to components whose code is loaded lazily. Each import stands inside a
 * function, so listing a screen here doesn't load its module.
 */
import { lazyScreenWith } from '@/ui/lazyScreen';

/**
 * The pickers, signals and books share this list of names; the history page takes the longer one
 * below.
 */
const lazyScreen = lazyScreenWith('martingaleForm', 'martingaleRules', 'orderForms', 'botCreate');
const lazyDetail = lazyScreenWith(
  'bots',
  'botDetail',
  'botLife',
  'martingaleForm',
  'martingaleRules',
  'martingaleLife',
);

/**
 * The price range and safety order pickers name their route params by the same keys, so a key
 * renamed here must change there too.
 */
export const screens = {
  MTGAddAndWithdrawHistory: lazyDetail(() => import('./detail/rounds/InvestmentHistoryPage')),
  VolumeScalePicker: lazyScreen(() => import('./pickers/VolumeScalePicker')),
  MartingaleSafetyOrderPicker: lazyScreen(() => import('./pickers/MartingaleSafetyOrderPicker')),
  MartingalePriceRangePicker: lazyScreen(() => import('./pickers/MartingalePriceRangePicker')),
  MartingaleSignalTypeChoose: lazyScreen(() => import('./signals/MartingaleSignalTypeChoose')),
  MartingaleSignalImmediately: lazyScreen(() => import('./signals/MartingaleSignalImmediately')),
  MartingaleSignalTimeLapse: lazyScreen(() => import('./signals/MartingaleSignalTimeLapse')),
  MartingaleSignalCommon: lazyScreen(() => import('./signals/MartingaleSignalCommon')),
  MartingaleDIYBookList: lazyScreen(() => import('./books/MartingaleDIYBookList')),
  MartingaleDIYBookDetail: lazyScreen(() => import('./books/MartingaleDIYBookDetail')),
};
