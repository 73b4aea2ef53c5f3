import type { CoinAddressInfo, DWCoinInfo } from '@/lib/trade/api/walletCalls';
import type { MessageKey } from '@/locales/en';

/** Kinds of warnings that the user has to read before they see an address. */
export type DepositLayerType = 'memo' | 'likely' | 'ERC20Announce';

export const ATTENTION_TEXTS: Record<DepositLayerType, { content: MessageKey; check: MessageKey }> = {
  memo: {
    content: 'deposit_withdraw_memo_attention_content',
    check: 'deposit_withdraw_memo_attention_check',
  },
  likely: {
    content: 'deposit_withdraw_etc_attention_content',
    check: 'deposit_withdraw_etc_attention_check',
  },
  ERC20Announce: { content: 'deposit_matic_layer_tip', check: 'deposit_matic_layer_check_content' },
};

/** The warning for a coin on a chain where coins are often lost; undefined for all others. */
export function attentionFor({ coinName, protocol }: DWCoinInfo, { tag }: CoinAddressInfo) {
  if (tag) return 'memo';
  if (coinName === 'ETC') return 'likely';
  return coinName === 'MATIC' && protocol.toUpperCase() === 'ERC20' ? 'ERC20Announce' : undefined;
}
