import {
  getOrderInfoByShareId,
  getOrderShareInfo,
  getRatioConfig,
  getShareUriBySharedId,
  submitOrderShareInfo,
} from './sharedBotCalls';
import { tpslAvailableCheck } from './tpslAvailableCheck';
import { useSharedInfo } from './useSharedInfo';

/**
 * Calls and checks for sharing a bot in return for a part of what its copies earn: futures grids and some other types.
 */
export const GridV4FuturesShareRatio = {
  getOrderInfoByShareId,
  getOrderShareInfo,
  submitOrderShareInfo,
  getShareUriBySharedId,
  getRatioConfig,
  useSharedInfo,
  tpslAvailableCheck,
};
