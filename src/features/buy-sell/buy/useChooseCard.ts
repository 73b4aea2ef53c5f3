import { firstValueFrom } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useChannelStatus } from '@/core/wallet/dollarChannels';
import { type CardAccount, canPay, cardAccount } from '@/features/cards';
import { useAccountPicker } from '@/features/funding-accounts';
import { requestCards } from '@/lib/trade/cards';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toastError } from '@/ui/overlays/toast';

/**
 * Lets the user choose the card that pays. Users without a card that can pay get to the page where cards are added and
 * checked, and come back with the first one that can.
 */
export function useChooseCard(chosenId: string | undefined, onSelect: (card: CardAccount) => void): () => void {
  const $st = useStr();
  const { data: channels = {} } = useChannelStatus();
  const openPicker = useAccountPicker();
  const choose = async () => {
    try {
      const cards = await firstValueFrom(ProgressHud.during(requestCards()));
      const accounts = cards.map((card) => cardAccount(card, channels)).filter(canPay);
      const [first, second] = accounts;
      if (!first) navigate(MainRouterName.AddCashDebitCard, { onCardReady: onSelect });
      else if (!second) onSelect(first);
      else openPicker({ title: $st('card_choose'), accounts, chosenId: chosenId ?? first.id, onSelect });
    } catch (error) {
      toastError(error);
    }
  };
  return () => void choose();
}
