import { firstValueFrom } from 'rxjs';
import { $st } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { requestCardCheckToken } from '@/lib/trade/cards';

/** The identity vendor looks at pictures of a card. */
export const openCardCheck = (cardId: string): void =>
  navigate(MainRouterName.SumsubWebSdk, {
    title: $st('card_check_title'),
    getToken: () => firstValueFrom(requestCardCheckToken(cardId)),
  });
