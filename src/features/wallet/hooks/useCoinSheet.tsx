import { useCallback } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useDWCoins } from '@/core/wallet/dwCoins';
import { useDepositWithdrawSheet } from '@/features/usd-funding';
import { toast } from '@/ui/overlays/toast';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import type { CoinName } from '../coinRows';
import { CoinActionSheet } from '../parts/CoinActionSheet';

/** Coin that the exchange only keeps for its owner, who can do nothing with it here. */
const UNUSABLE = 'QVB';

/** Opens the sheet with the actions for a coin. */
export function useCoinSheet(): (coin: CoinName) => void {
  const $st = useStr();
  const { open } = useSheetWithUI();
  const { showDepositWithdrawSheet } = useDepositWithdrawSheet();
  // Loads the list of coins before the user presses one. Until the list is known, the sheet can't offer to receive or
  // send the coin.
  useDWCoins();
  return useCallback(
    (coin) => {
      if (coin.base === UNUSABLE) {
        toast($st('unable_to_operate'));
        return;
      }
      const { baseDisplay, fullName } = coin;
      open({
        title: fullName && fullName !== baseDisplay ? `${baseDisplay} (${fullName})` : baseDisplay,
        getContent: ({ onClose }) => (
          <CoinActionSheet coin={coin} onClose={onClose} onMoveDollars={showDepositWithdrawSheet} />
        ),
        onClose: ({ onClose }) => onClose(),
      });
    },
    [$st, open, showDepositWithdrawSheet],
  );
}
