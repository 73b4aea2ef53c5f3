import { memo, useMemo } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { map } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { usePageFocused } from '@/core/PageFocusManager';
import { priceComparison } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { usePatience } from '@/core/usePatience';
import { dollarPrice, percentText } from '@/lib/common/figures';
import { poll } from '@/lib/common/polling';
import type { DecimalInput } from '@/lib/common/SafeDecimal';
import { useLatest } from '@/lib/common/streamHooks';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { openURL } from '@/platform/openURL';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { buyIds } from '../buy/testIds';
import { type ComparedDeal, comparedDeal, ownFigures, rankSellers, requestQuotations } from './quotations';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    panel: { padding: 16, borderRadius: 16, backgroundColor: theme.c_F8F9FB_1B1C1F },
    title: { marginBottom: 8, fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    row: {
      minHeight: 38,
      marginHorizontal: -8,
      paddingHorizontal: 8,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
    },
    best: { borderRadius: 10, backgroundColor: theme.primarySub },
    icon: { width: 20, height: 20, borderRadius: 10 },
    name: { flex: 4, fontSize: 14, lineHeight: 20, color: theme.accent },
    price: { flex: 3, fontSize: 14, lineHeight: 20, textAlign: 'right', color: theme.accent },
    behind: { flex: 2, fontSize: 13, lineHeight: 18, textAlign: 'right', color: theme.accentSub },
    bestText: { fontWeight: '700', color: theme.primary },
    tip: { marginTop: 8, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    site: { color: theme.primary },
  });

const ASK_EVERY = 5000;

/**
 * Prices of other sellers for a deal, and the deal that they were asked for. Read again and again while the page is in
 * front.
 */
export function useExchangeQuotation({ coin, amount, dir }: ComparedDeal) {
  const isActive = usePageFocused();
  const answers = useMemo(() => {
    if (!isActive) return undefined;
    const deal = comparedDeal({ coin, amount, dir });
    return poll(ASK_EVERY, () => requestQuotations(deal)).pipe(map((quotations) => ({ deal, quotations })));
  }, [isActive, coin, amount, dir]);
  // Another amount changes the other sellers' prices only a little: their rows stay until the new prices have come.
  return useLatest(answers, `${coin} ${dir}`);
}

interface Props extends ComparedDeal {
  /** Price that the app itself asks or pays for one coin, with its fee. */
  price: DecimalInput;
  market: Pick<SymbolRecord, 'precision'>;
}

interface SellerProps {
  name: string;
  icon?: string;
  price: string;
  behind: string;
  isBest: boolean;
}

/** Row for a seller. Most rows needn't be drawn again when the app's own price moves. */
const SellerRow = memo(function SellerRow({ name, icon, price, behind, isBest }: SellerProps) {
  const styles = useStyle(createStyles);
  const bestText = isBest && styles.bestText;
  return (
    <View testID={buyIds.seller(name)} style={[styles.row, isBest && styles.best]}>
      {!!icon && <Image source={{ uri: icon }} style={styles.icon} />}
      <Text numberOfLines={1} style={[styles.name, bestText]}>
        {name}
      </Text>
      <Text style={[styles.price, bestText]}>{price}</Text>
      <Text style={[styles.behind, bestText]}>{behind}</Text>
    </View>
  );
});

/** Shown until other sellers' prices have come. The app goes on asking, and tells the user if no answer comes. */
function SellersPending() {
  const { isOver, retry } = usePatience();
  return (
    <Loaded of={{ failure: isOver, reload: retry }} height={180}>
      {() => null}
    </Loaded>
  );
}

function Sellers({ coin, amount, dir, price, market }: Props) {
  const $st = useStr();
  const answer = useExchangeQuotation({ coin, amount, dir });
  if (!answer) return <SellersPending />;
  const { deal, quotations } = answer;
  return rankSellers(quotations, deal.dir, ownFigures(deal, price)).map((seller) => (
    <SellerRow
      key={seller.name}
      name={seller.name}
      icon={seller.icon}
      price={dollarPrice(seller.price, market)}
      behind={seller.isBest ? $st('buy_crypto_compare_best') : percentText(seller.behind, { sign: true })}
      isBest={seller.isBest}
    />
  ));
}

/**
 * Table that compares the app's offer with those of other sellers. Hidden if the app has no access to the service that
 * knows these sellers' prices.
 */
export const PriceComparison = memo(function PriceComparison(props: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { token, site } = priceComparison();
  if (!token) return null;
  return (
    <View style={styles.panel}>
      <Text role="heading" style={styles.title}>
        {$st(props.dir === 'BUY' ? 'buy_crypto_compare_title' : 'sell_crypto_compare_title', {
          coin: parseBaseDisplay(props.coin),
        })}
      </Text>
      <Sellers {...props} />
      {site !== '' && (
        <Text accessibilityRole="link" style={styles.tip} onPress={() => openURL(site)}>
          {$st('buy_crypto_compare_tips')} <Text style={styles.site}>{$st('buy_crypto_compare_site')}</Text>
        </Text>
      )}
    </View>
  );
});
