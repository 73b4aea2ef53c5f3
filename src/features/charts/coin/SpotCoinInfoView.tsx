/*
 * Shows what is known about a coin: its name, rank, circulation and market value, then a
 * description. The sheet asks for the market figures once and shares the answer, because the
 * description request needs the full name from it. So the description starts loading after the
 * figures have arrived or failed. Missing figures appear as a placeholder and don't hold back the
 * others.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { PButton } from '@/ui/buttons/PButton';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { LoadingView } from '@/ui/loading/LoadingView';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { Text } from '@/ui/text/Text';
import { indexPriceText } from '../priceFigures';
import { chartIds } from '../testIds';
import { type CoinMarketCap, descriptionOf, useCoinBasicInfo, useCoinMarketCap } from './coinInfo';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    sheet: { flexGrow: 1, flexShrink: 1 },
    content: { paddingHorizontal: 24, paddingBottom: 24 },
    icon: { alignSelf: 'center' },
    label: { color: theme.accentSub },
    heading: { marginTop: 24, marginBottom: 8, fontSize: 16, fontWeight: '700', color: theme.accent },
    description: { fontSize: 14, lineHeight: 21, color: theme.accent },
    waiting: { height: 100 },
    none: { paddingVertical: 32, textAlign: 'center', color: theme.accentSub },
    footer: { paddingTop: 12, alignItems: 'center', borderTopWidth: 1, borderColor: theme.divider },
  });

interface FiguresProps {
  symbol: SymbolRecord;
  /**
   * Undefined while loading and null after a failure; the rows look the same in both cases.
   */
  cap: CoinMarketCap | null | undefined;
  indexPrice?: string;
}

function Figures({ symbol, cap, indexPrice }: FiguresProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { exchangeRate, currency } = useExchangeRate();
  const { rank, circulate, price, name: fullName } = cap ?? {};
  // The price is in US dollars, so the product is multiplied by the exchange rate into the user's
  // currency: 2,000,000 coins at 50 dollars and a rate of 0.5 are worth 50,000,000. If either
  // factor is missing or 0, worth is falsy and its row shows the placeholder.
  const worth = circulate && price && SafeDecimal.mul(circulate, price).mul(exchangeRate);
  // Each entry is a label and a value, and the label also serves as the React key, so labels must
  // differ. The && guards keep units and the # sign from standing beside a missing number. The
  // index price row is left out entirely when no price is passed, instead of showing a
  // placeholder.
  const rows = [
    [$st('market_page_coin_full_name'), fullName],
    [$st('coin_cap_rank'), rank && `#${rank}`],
    [$st('coin_cap_circulation'), circulate && `${NumberUtils.toShortString(circulate)} ${symbol.baseDisplay}`],
    [$st('coin_cap_cap'), worth && `${NumberUtils.toShortString(worth)} ${currency}`],
    ...(indexPrice ? [[$st('index_price'), indexPriceText(indexPrice, symbol)] as const] : []),
  ] as const;
  return (
    <View testID={chartIds.marketCap}>
      {rows.map(([name, value]) => (
        <LeftRightTextRow key={name} leftText={name} leftTextStyle={styles.label} rightText={value || UNKNOWN_FIGURE} />
      ))}
    </View>
  );
}

function Description({ coin, fullName }: { coin: string; fullName: string | null | undefined }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const locale = useLocale();
  const info = useCoinBasicInfo(coin, fullName);
  // Only undefined means that an answer is still to come. Null must pass this line, so that a
  // failed request ends in the notice below and not in an endless spinner.
  if (info === undefined) return <LoadingView size={30} style={styles.waiting} />;
  // An empty description is falsy too, so it gets the same notice and style as a failed request.
  const text = info && descriptionOf(info, locale);
  return (
    <Text testID={chartIds.description} style={[styles.description, !text && styles.none]}>
      {text || $st('coin_description_not_existed')}
    </Text>
  );
}

interface Props extends Pick<FiguresProps, 'symbol' | 'indexPrice'> {
  onClose: () => void;
}

/** Content of a sheet with a coin's description and its market value. */
export function SpotCoinInfoView({ symbol, indexPrice, onClose }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { bottom } = useSafeAreaInsets();
  const { base, baseDisplay, isSpot } = symbol;
  // This name keys both requests. Spot markets use the base itself, others the display name.
  const coin = isSpot ? base : baseDisplay;
  // Asked for here and not in Figures, since Description needs the name as well. It receives
  // undefined while this loads, which makes it wait, and null once it is certain that there is no
  // name, which lets it ask without one.
  const cap = useCoinMarketCap(coin);
  return (
    <View style={styles.sheet}>
      <SheetScrollView fits contentContainerStyle={styles.content}>
        <IconCoinMarket target={baseDisplay} size={57} style={styles.icon} />
        <SheetTitle title={baseDisplay} />
        <Figures symbol={symbol} cap={cap} indexPrice={indexPrice} />
        <Text style={styles.heading}>{$st('coin_description')}</Text>
        <Description coin={coin} fullName={cap === undefined ? undefined : (cap?.name ?? null)} />
      </SheetScrollView>
      <View style={[styles.footer, { paddingBottom: bottom + 16 }]}>
        <PButton text={$st('alert_close')} onPress={onClose} />
      </View>
    </View>
  );
}
