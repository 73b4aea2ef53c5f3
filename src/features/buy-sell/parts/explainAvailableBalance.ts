import { $st } from '@/core/i18n/translate';
import { SingleAlert } from '@/ui/alerts/SingleAlert';

/** Explains why a form offers less of a coin than the user owns. */
export const explainAvailableBalance = (): void =>
  void SingleAlert({
    title: $st('sell_crypto_available_balance_mean_why'),
    content: $st('sell_crypto_available_balance_mean'),
    enterText: $st('sell_crypto_available_balance_mean_got_it'),
  }).subscribe();
