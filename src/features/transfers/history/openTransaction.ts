import { $st } from '@/core/i18n/translate';
import { openWebPage } from '@/core/navigation/openWebPage';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { getBlockExplorerUrl } from '@/lib/trade/blockExplorers';
import { copyText } from '@/platform/clipboard';
import { toast } from '@/ui/overlays/toast';

/** Shows a transaction where anybody can look it up. Where the app knows no such place, its id is copied. */
export async function openTransaction(txId: string, coin: DWCoinInfo | undefined): Promise<void> {
  const url = coin && getBlockExplorerUrl({ ...coin, txId });
  if (url) openWebPage(url);
  else if (await copyText(txId)) toast($st('copy_Tips'));
}
