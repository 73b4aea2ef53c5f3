import { $st } from '@/core/i18n/translate';
import { openWebPage } from '@/core/navigation/openWebPage';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { getBlockExplorerUrl } from '@/lib/trade/blockExplorers';
import { copyText } from '@/platform/clipboard';
import { toast } from '@/ui/overlays/toast';

/**
 * Opens a transaction on a web page where anybody can look it up. If the app knows no such page, copies the
 * transaction's id.
 */
export async function openTransaction(txId: string, coin: DWCoinInfo | undefined): Promise<void> {
  const url = coin && getBlockExplorerUrl({ ...coin, txId });
  if (url) openWebPage(url);
  else if (await copyText(txId)) toast($st('copy_Tips'));
}
