import { useState } from 'react';
import { firstValueFrom } from 'rxjs';
import { useApiKey } from '@/core/account/useAccount';
import { useBalanceByAPIKey } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { isBrokenOff, parseError } from '@/core/wallet/transferErrors';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toast } from '@/ui/overlays/toast';
import { confirmMoney } from '@/ui/sheets/confirmMoney';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { BalanceType } from './routes';
import { DEFAULT_COIN, transferableCoins } from './transferableCoins';

const PLAIN = /^\d+(\.\d+)?$/;

/** Moves a coin between the spot balance and the balance for futures. */
export function useTransfer() {
  const $st = useStr();
  const { fromAccount, transferCoin = DEFAULT_COIN } = useRouteParams<'TransferPage'>();
  const [toFutures, setToFutures] = useState(fromAccount === BalanceType.SPOT);
  const [wanted, setWanted] = useState(transferCoin);
  const [amount, setAmount] = useState('');
  /** Whether mistakes in the amount show. They don't while the user types. */
  const [isChecked, setChecked] = useState(false);
  const [isBusy, run] = useOneAttempt();
  const known = useBalanceByAPIKey(useApiKey());
  const balances = (toFutures ? known?.trade : known?.swap)?.balances;

  const has = ({ available }: { available: string }) => new SafeDecimal(available).gt(0);
  // Every coin in the balance for futures can be moved back.
  const coins = toFutures
    ? transferableCoins(BalanceType.SPOT, BalanceType.FUTURES)
    : (balances?.filter(has).map(({ base }) => base) ?? []);
  const coin = coins.includes(wanted) ? wanted : (coins[0] ?? wanted);
  const available = balances && (balances.find(({ base }) => base === coin)?.available ?? '0');

  const type = (text: string) => {
    setAmount(text);
    setChecked(false);
  };
  const wrong = (): string | undefined => {
    if (!PLAIN.test(amount) || !new SafeDecimal(amount).gt(0)) return $st('transfer_no_amount');
    if (available === undefined || new SafeDecimal(amount).lte(available)) return undefined;
    return $st('transfer_too_much', { amount: amountText(available, coin, { exact: true }) });
  };
  const leaves = amountText(amount, coin, { exact: true });

  const send = async (): Promise<boolean> => {
    try {
      const direction = toFutures ? 'SPOT_TO_FUTURE' : 'FUTURE_TO_SPOT';
      const moving = AssetAPILib.futureTransferObservable(coin, amount, direction);
      await firstValueFrom(moving, { defaultValue: undefined });
      toast($st(toFutures ? 'transfer_done_futures' : 'transfer_done_spot', { amount: leaves }));
    } catch (error) {
      const isLost = isOutcomeUnknown(error);
      const text = isLost ? $st('transfer_unknown') : parseError(error, $st);
      if (!isLost && !isBrokenOff(error)) {
        toast(text);
        return false;
      }
      tellOutcomeUnknown({ text });
    }
    BalanceProvider.instance.notifyRefreshBalance();
    return true;
  };
  const ask = async () => {
    const isSent = await confirmMoney({
      title: $st(toFutures ? 'transfer_question_futures' : 'transfer_question_spot'),
      leaves,
      from: toFutures ? undefined : $st('transfer_from_futures'),
      action: $st('transfer_action'),
      send,
    });
    if (isSent) type('');
  };

  return {
    toFutures,
    turn: () => {
      setToFutures(!toFutures);
      type('');
    },
    coins,
    coin,
    chooseCoin: (chosen: string) => {
      setWanted(chosen);
      type('');
    },
    amount,
    type,
    error: isChecked ? wrong() : undefined,
    /** Undefined while the balance isn't known. */
    available,
    isBusy,
    submit: () => {
      setChecked(true);
      if (available !== undefined && !wrong()) run(ask);
    },
  };
}
