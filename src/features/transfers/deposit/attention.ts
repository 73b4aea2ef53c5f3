import type { CoinAddressInfo, DWCoinInfo } from '@/lib/trade/api/walletCalls';
import type { MessageKey } from '@/locales/en';

/** What people must have read before they see an address. */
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

/** Where coins are lost most often. */
export function attentionFor({ coinName, protocol }: DWCoinInfo, { tag }: CoinAddressInfo) {
  if (tag) return 'memo';
  if (coinName === 'ETC') return 'likely';
  return coinName === 'MATIC' && protocol.toUpperCase() === 'ERC20' ? 'ERC20Announce' : undefined;
}
