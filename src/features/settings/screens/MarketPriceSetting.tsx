/*
 * Lets the user choose whether market prices go by fiat or by pair. marketPriceType is used for
 * both directions: its hook supplies the marked key, and its choose function receives the key of
 * the pressed row.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { MarketPriceType } from '@/core/market/marketVocabulary';
import { marketPriceType } from '@/core/settings/choices';
import { ChoiceRows } from '../parts/ChoiceRows';
import { SettingsPage } from '../parts/SettingsPage';

export default function MarketPriceSetting() {
  const $st = useStr();
  const items = [
    { key: MarketPriceType.fiat, title: $st('market_price_setting_fiat') },
    { key: MarketPriceType.pair, title: $st('market_price_setting_pair') },
  ];
  return (
    <SettingsPage title={$st('market_price_setting')}>
      <ChoiceRows items={items} chosen={marketPriceType.useChoice()} onChoose={marketPriceType.choose} />
    </SettingsPage>
  );
}
