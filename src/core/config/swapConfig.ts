/*
 * Keeps the order limits for swaps in the store, starting from built-in values. `initSwapConfig`
 * fetches the file, reads it and dispatches its two members separately, so one that is missing
 * leaves the other free to change.
 */
import { listOf, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { type AppAction, dispatch, type Slice } from '../store/AppState';
import { fetchConfigFile } from './remoteConfig';

declare module '../store/AppState' {
  interface RootState {
    swapConfig: SwapConfigSetting;
  }
}

const readCoin = recordOf(
  { base: text, minOrderNum: number, maxOrderNum: number },
  'base',
  'minOrderNum',
  'maxOrderNum',
);
export type SwapCoin = ReadBy<typeof readCoin>;

const readSwapConfig = recordOf({
  swapUSDTConfig: recordOf({ minQuantity: number, maxQuantity: number }, 'minQuantity', 'maxQuantity'),
  swapCoinList: listOf(readCoin),
});
/**
 * The reader leaves both members optional. The state has them from the start, because the defaults
 * fill it and each action replaces just one.
 */
export type SwapConfigSetting = Required<ReadBy<typeof readSwapConfig>>;

export const SWAP_COIN_LIST_CHANGE = 'swap_coin_list_change';
export const SWAP_USDT_CONFIG_CHANGE = 'swap_usdt_config_change';

export const defaultSwapConfigSetting: SwapConfigSetting = {
  swapUSDTConfig: { minQuantity: 5, maxQuantity: 2000 },
  swapCoinList: [
    { base: 'BTC', minOrderNum: 0.0001, maxOrderNum: 0.1 },
    { base: 'ETH', minOrderNum: 0.0001, maxOrderNum: 1 },
  ],
};

export const swapConfigSlice: Slice<SwapConfigSetting> = {
  reducer: (state = defaultSwapConfigSetting, { type, data }: AppAction) => {
    // An empty list still counts as data, so it replaces the coins.
    if (!data) return state;
    // The list is replaced, not merged: a file with BTC alone drops the default ETH. The cast
    // checks nothing, so callers must pass coins that have been read already.
    if (type === SWAP_COIN_LIST_CHANGE) return { ...state, swapCoinList: data as SwapCoin[] };
    if (type === SWAP_USDT_CONFIG_CHANGE) {
      return { ...state, swapUSDTConfig: data as SwapConfigSetting['swapUSDTConfig'] };
    }
    return state;
  },
};

export const changeSwapCoinListSetting = (list: SwapCoin[]): void => dispatch(SWAP_COIN_LIST_CHANGE, list);
export const changeSwapUSDTConfigSetting = (config: SwapConfigSetting['swapUSDTConfig']): void =>
  dispatch(SWAP_USDT_CONFIG_CHANGE, config);

export function initSwapConfig(): void {
  fetchConfigFile('/statics/common/trade/swap_config_v2.json').subscribe({
    next: (file) => {
      // A file that can't be read gives no members, and nothing is dispatched.
      const { swapCoinList, swapUSDTConfig } = readSwapConfig(file) ?? {};
      if (swapCoinList) changeSwapCoinListSetting(swapCoinList);
      if (swapUSDTConfig) changeSwapUSDTConfigSetting(swapUSDTConfig);
    },
    // Without this handler RxJS would report a failed request as an unhandled error. The current
    // limits stay.
    error: () => {},
  });
}
