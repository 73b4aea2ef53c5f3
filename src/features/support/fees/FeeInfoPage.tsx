/*
 * Shows a menu with one row for trading fees and one for withdrawal fees, by handing fixed entries
 * to `EntriesPage`. A press navigates to the entry's own route; nothing is loaded here.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { EntriesPage } from '../contact/EntriesPage';

/** Menu of the pages about fees. */
export default function FeeInfoPage() {
  const $st = useStr();
  const entries = [
    {
      name: 'tradingFee',
      icon: 'candles',
      title: $st('account_trading_fee'),
      open: () => navigate(MainRouterName.TradingFeePage),
    },
    {
      name: 'withdrawFee',
      icon: 'wallet',
      title: $st('account_withdraw_fee'),
      open: () => navigate(MainRouterName.WithdrawFeePage),
    },
  ] as const;
  return <EntriesPage title={$st('fee_info_title')} entries={entries} />;
}
