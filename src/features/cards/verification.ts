import { firstValueFrom } from 'rxjs';
import { $st } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { requestCardCheckToken } from '@/lib/trade/cards';

/** Opens the identity vendor's check of a card, by pictures of it. */
export const openCardCheck = (cardId: string): void =>
  navigate(MainRouterName.SumsubWebSdk, {
    title: $st('card_check_title'),
    getToken: () => firstValueFrom(requestCardCheckToken(cardId)),
  });
