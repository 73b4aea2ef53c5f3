import type { Translate } from '@/core/i18n/translate';
import { getMemoOrTag } from '@/core/wallet/chains';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import type { MoneyFact } from '@/ui/sheets/confirmMoney';
import { arrivingAmount } from './withdrawAmount';

export interface Sending {
  coin: DWCoinInfo;
  amount: string;
  address: string;
  memo: string;
  /** Price of one coin in US dollars, if it is known. */
  price?: number;
}

/** Worth of an amount in dollars. Undefined for coins that are dollars themselves, or have no price. */
export function dollarsOf(amount: string | undefined, { coin, price }: Sending): string | undefined {
  if (!price || amount === undefined || coin.coinName.includes('USD')) return undefined;
  return amountText(SafeDecimal.mul(amount, price), 'USD', { money: true });
}

/**
 * Facts that the user reads before the coins are sent. They name dollars too: a fee of 0.0002 BTC says little, one of
 * 13 dollars a lot.
 */
export function withdrawFacts(sending: Sending, $st: Translate): MoneyFact[] {
  const { coin, amount, address, memo } = sending;
  const written = (value: string | undefined) => {
    const dollars = dollarsOf(value, sending);
    const text = amountText(value, coin.coinName, { exact: true });
    return dollars ? `${text} ≈ ${dollars}` : text;
  };
  return [
    { name: 'arrives', title: $st('withdraw_arrives'), value: written(arrivingAmount(amount, coin.fee)) },
    { name: 'fee', title: $st('withdraw_fee'), value: written(coin.fee) },
    { name: 'network', title: $st('withdraw_network'), value: coin.protocolDisplay },
    { name: 'address', title: $st('withdraw_confirm_address'), value: address },
    ...(memo ? [{ name: 'memo', title: getMemoOrTag(coin.coinName), value: memo }] : []),
  ];
}
