import {
  getOrderInfoByShareId,
  getOrderShareInfo,
  getRatioConfig,
  getShareUriBySharedId,
  submitOrderShareInfo,
} from './sharedBotCalls';
import { tpslAvailableCheck } from './tpslAvailableCheck';
import { useSharedInfo } from './useSharedInfo';

/** Bots that are shared for a part of what their copies earn: futures grids, and some others. */
export const GridV4FuturesShareRatio = {
  getOrderInfoByShareId,
  getOrderShareInfo,
  submitOrderShareInfo,
  getShareUriBySharedId,
  getRatioConfig,
  useSharedInfo,
  tpslAvailableCheck,
};
