/*
 * Offers a list of trading bots, with one entry for having used none. The route params bring the
 * current choice and the callback that receives the new one, as a key with its translated name.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { OptionPage } from '../parts/OptionPage';

/**
 * Most keys are order types; the two moon bots and 'none' are plain names of their own.
 * Object.entries sets the order on screen: keys that look like whole numbers come first,
 * ascending, and the others follow as written here.
 */
const BOTS = {
  [ExchangeOrderType.gridV3]: 'reset_2fa_grid',
  [ExchangeOrderType.martingale]: 'reset_2fa_martingale',
  [ExchangeOrderType.SR]: 'reset_2fa_rebalance',
  [ExchangeOrderType.fsa]: 'reset_2fa_arbitrage',
  [ExchangeOrderType.ig]: 'reset_2fa_infinity_grid',
  [ExchangeOrderType.gridLeverage]: 'reset_2fa_leverage_grid',
  [ExchangeOrderType.gridLoan]: 'reset_2fa_loan_grid',
  [ExchangeOrderType.gridShort]: 'reset_2fa_reverse_grid',
  [ExchangeOrderType.gridLeverageShort]: 'reset_2fa_leverage_short_grid',
  [ExchangeOrderType.smartTrade]: 'smart_trade_bot',
  [ExchangeOrderType.trailingSell]: 'reset_2fa_trailing_sell',
  [ExchangeOrderType.trailingBuy]: 'reset_2fa_trailing_buy',
  [ExchangeOrderType.twap]: 'twap_aip_combine_title',
  [ExchangeOrderType.SL_Pro]: 'reset_2fa_stop_limit',
  moonBotBtcUsdt: 'grid_trading_moon_btc_usdt',
  moonBotEthUsdt: 'grid_trading_moon_eth_usdt',
  none: 'reset_2fa_unused_tradeBot',
} as const;

/** Asks which bot the user has run. Somebody who stole a password rarely knows. */
export default function ResetOtpBotChoosePage() {
  const { onChoose, selectItem } = useRouteParams<'ResetOtpBotChoose'>();
  const $st = useStr();
  // The name is translated here, and the chosen option is found again by that name. Two bots with
  // the same text in some language would both be marked.
  const options = Object.entries(BOTS).map(([key, name]) => ({ key, name: $st(name) }));
  return (
    <OptionPage
      title={$st('reset_2fa_choose_bot')}
      options={options}
      textOf={({ name }) => name}
      isChosen={({ name }) => name === selectItem?.name}
      onChoose={(option) => onChoose?.(option)}
    />
  );
}
