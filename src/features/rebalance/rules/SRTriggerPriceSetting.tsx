/*
 * Edits the trigger prices of a portfolio's coins on a draft copy. A cell follows its coin's
 * ticker and sends a changed coin up to the page, which puts it into the draft; saving settles the
 * draft and hands the list back through a route parameter. A trigger consists of a price and a
 * direction, and the direction can only be found when the current price is known. Coins without a
 * symbol and the quote coin get no field.
 */
import { memo, useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTicker } from '@/core/market/tickerHooks';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { SRCoinEntry } from '@/lib/bot-trading/rebalance/portfolio';
import { SR_QUOTE } from '@/lib/bot-trading/rebalance/portfolio';
import { priceText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { PButton } from '@/ui/buttons/PButton';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { NavigationHeader, useGoBack } from '@/ui/headers/NavigationHeader';
import { TradeField } from '@/ui/inputs/TradeField';
import { FormPage } from '@/ui/layout/FormPage';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { type Coins, withCoin } from '../coins/portfolioChanges';
import { rebalanceIds } from '../testIds';
import { byShare, passedTrigger, settledTriggers, typedTriggerText, withTrigger } from './triggerPrices';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { gap: 14, paddingTop: 12 },
    text: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
    row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    name: { width: 64, fontSize: 14, fontWeight: '700', color: theme.accent },
    field: { flex: 1 },
  });

/**
 * The cell holds no text of its own: what is typed goes up and returns through `coin`.
 */
interface CellProps {
  coin: SRCoinEntry;
  onCoinChange: (coin: SRCoinEntry) => void;
}

/** Field for the price at which a coin is bought, beside its current price. */
const SRTriggerPriceSettingCell = memo(function SRTriggerPriceSettingCell({ coin, onCoinChange }: CellProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { symbol } = coin;
  const ticker = useTicker(symbol?.base, symbol?.quote);
  // Formatted text for the label. Comparisons use the raw `latest` below, which stays undefined
  // until a ticker arrives.
  const price = symbol ? priceText(ticker?.latest, symbol) : UNKNOWN_FIGURE;
  const latest = ticker?.latest;
  // A price can be typed before the ticker has arrived, which leaves a condition without a
  // direction. When the first price comes in, the same text is applied again with it. The check
  // for a missing direction also stops the repetition: once it is set, later prices don't call
  // onCoinChange from here.
  useEffect(() => {
    const { condition, condition_direction: direction } = coin;
    if (condition && !direction && latest) onCoinChange(withTrigger(coin, condition, latest));
  }, [coin, latest, onCoinChange]);
  return (
    <View style={styles.row}>
      <IconCoinMarket target={symbol?.baseDisplay} size={24} isLeverage={symbol?.isLeverage} />
      <Text numberOfLines={1} style={styles.name}>
        {symbol?.baseDisplay}
      </Text>
      <TradeField
        testID={rebalanceIds.triggerPrice(symbol?.base ?? '')}
        style={styles.field}
        label={`${$st('grid_current_price')}: ${price}`}
        value={coin.condition ?? ''}
        precision={symbol?.precision}
        error={passedTrigger([coin], () => latest, $st)}
        hint={typedTriggerText(coin, latest, $st)}
        onTextChanged={(text) => onCoinChange(withTrigger(coin, text, latest))}
      />
    </View>
  );
});

/**
 * Used when the page is opened without coins; it then shows no fields.
 */
const NONE: Coins = [];

/**
 * Page that sets trigger prices: a new portfolio buys a coin once its price is reached. Nothing counts until the user
 * confirms it.
 */
export default function SRTriggerPriceSetting() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const goBack = useGoBack();
  const { coins: first = NONE, onCoinsChanged } = useRouteParams<'SRTriggerPriceSetting'>();
  // The draft starts from the coins passed in and isn't synchronised with them afterwards. Leaving
  // without saving drops it.
  const [coins, setCoins] = useState(first);
  // Works on the newest list and not on the one from the last render. Two cells can report in the
  // same moment, for example when their tickers arrive together, and neither change may overwrite
  // the other. The function also keeps its identity, so memo can skip cells whose coin hasn't
  // changed.
  const change = useCallback((coin: SRCoinEntry) => setCoins((now) => withCoin(now, coin)), []);
  const save = () => {
    const settled = settledTriggers(coins);
    // A condition that still has no direction means that no current price was known, so nobody can
    // tell from which side the price should be reached. One such coin blocks saving; coins without
    // a condition don't.
    if (settled.some(({ condition, condition_direction: direction }) => condition && !direction)) {
      toast($st('trade_query_ticker_error'));
      return;
    }
    goBack();
    // Passes a function that ignores the coins it might be given and returns the settled list,
    // which replaces them as a whole.
    onCoinsChanged?.(() => settled);
  };
  return (
    <FormPage header={<NavigationHeader title={$st('sr_trigger_prices')} />} bodyStyle={styles.body}>
      <Text style={styles.text}>{$st('sr_trigger_price_setting_desc')}</Text>
      {byShare(coins)
        .filter(({ symbol }) => symbol && symbol.base !== SR_QUOTE)
        .map((coin) => (
          <SRTriggerPriceSettingCell key={coin.index} coin={coin} onCoinChange={change} />
        ))}
      <PButton type="primary" block testID={rebalanceIds.saveTriggers} text={$st('button_save')} onPress={save} />
    </FormPage>
  );
}
