/*
 * Lets the user tune one dual product on its price chart and go on to invest in it. The page holds
 * the side, selling high or buying low, and reads the products of that side live; the inner
 * component holds the chosen product and looks it up again in each new list. The two pickers are
 * separate routes that answer through a callback, which swaps the chosen product for another one
 * from the list. When investing reports that the product is unavailable, the page reloads the
 * list, and the lookup then shows whether the choice is still on offer.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { priceText } from '@/lib/common/figures';
import type { DualProduct } from '@/lib/earn/dualFigures';
import { DualCoinType } from '@/lib/earn/wireDual';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Loaded } from '@/ui/loading/Loaded';
import { SwitchTabBar, SwitchTabItem } from '@/ui/tabs/SwitchTabBar';
import { Notes } from '@/ui/text/Notes';
import { Text } from '@/ui/text/Text';
import { useInvest } from '../invest/useInvest';
import { useEndText } from '../parts/times';
import { atStrike, groupRiskDualCoinProducts, onDay, selectStrikeAndDate } from '../products/productLists';
import { DCFMRewardChartView } from '../products/RewardCard';
import { useDualCoinProducts } from '../products/useDualProducts';
import { dualIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { padding: 12, paddingBottom: 40, gap: 12 },
    card: { padding: 16, borderRadius: 16, backgroundColor: theme.card },
    row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 8 },
    name: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accentSub },
    value: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    sides: { marginHorizontal: 12, marginTop: 4 },
  });

interface ChoiceProps {
  testID: string;
  name: string;
  value: string;
  /**
   * Left out for a value that can't be changed, such as the annualized rate; the row then has no
   * chevron.
   */
  onPress?: () => void;
}

function Choice({ testID, name, value, onPress }: ChoiceProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity testID={testID} style={styles.row} onPress={onPress}>
      <Text style={styles.name}>{name}</Text>
      <Text style={styles.value}>{value}</Text>
      {onPress && <Icon name="chevronRight" size={16} color={theme.secondary} />}
    </TouchableOpacity>
  );
}

interface ProductProps {
  products: readonly DualProduct[];
  /** Id of the product that the page was opened with. */
  first: string | undefined;
  /**
   * Handed on to the invest flow. The page passes the reload of its live list here.
   */
  onUnavailable: () => void;
}

/** One product on its price chart. Pickers change its day and its strike. */
function Product({ products, first, onUnavailable }: ProductProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const endText = useEndText();
  const invest = useInvest();
  // The list is split in two by risk, and the second part is preferred as the starting point. A
  // risky product is the default only when there is nothing else.
  const [risky, others] = groupRiskDualCoinProducts(products);
  const usual = others[0] ?? risky[0];
  // The initializer runs once per mount, so the product from the route decides only the first
  // choice and later reloads don't bring it back. If the list was empty at that time, the state is
  // undefined and the default in the destructuring steps in, so the choice follows the usual
  // product of each new list until the user picks one.
  const [chosen = usual, choose] = useState(() => products.find(({ product_id }) => product_id === first) ?? usual);
  // Searches by id and not by object, because a reload brings new objects. This way the chart and
  // the rate show the newest figures of the same product.
  const offered = products.find(({ product_id }) => product_id === chosen?.product_id);
  // A product that has gone stays in sight: another strike in its place would be taken for the chosen one.
  const product = offered ?? chosen;
  // Covers a list that is empty from the start and one that becomes empty later. The old choice
  // stays in sight only while other products remain for the pickers to offer.
  if (!product || products.length === 0) return <Notes lines={[$st('dual_v2_coin_fm_no_product')]} />;
  const { strike, expire_time: end } = product;
  // The pickers get their entries from the full list of this side, not only from products that fit
  // the current choice.
  const [strikes, days] = selectStrikeAndDate(products);
  // A lookup that finds no product leaves the present choice as it is.
  const take = (next: DualProduct | undefined) => next && choose(next);
  return (
    <>
      <View style={styles.card}>
        <DCFMRewardChartView product={product} />
      </View>
      <View style={styles.card}>
        <Choice
          testID={dualIds.chooseDays}
          name={$st('dual_last_day')}
          value={endText(end)}
          onPress={() =>
            navigate('DCFMPolylineChooseDays', {
              listData: days,
              selectItem: { end },
              // The current product goes along with the new day, since the day alone doesn't
              // settle which strike to take.
              onChoose: ({ item }) => take(onDay(products, item.end, product)),
            })
          }
        />
        <Choice
          testID={dualIds.chooseStrike}
          name={$st('dual_strike')}
          value={priceText(strike, { exact: true })}
          onPress={() =>
            navigate('DCFMPolylineChooseStrike', {
              listData: strikes,
              selectItem: { strike },
              // Changing the strike keeps the day: the lookup uses the end time of the product now
              // shown.
              onChoose: ({ item }) => take(atStrike(products, item.strike, end)),
            })
          }
        />
        <Choice testID={dualIds.annualized} name={$st('dual_annualized')} value={product.annualized} />
      </View>
      {!offered && <Notes isWarning lines={[$st('dual_v2_coin_product_info_change')]} />}
      <PButton
        block
        type="primary"
        disabled={!offered}
        testID={dualIds.invest}
        text={$st('dual_continue')}
        onPress={() => invest({ product, onUnavailable })}
      />
    </>
  );
}

/** Page of one product on its price chart, where the user changes its day and its strike. */
export default function DualInvestmentPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const params = useRouteParams<'dual_investment'>();
  // Fallbacks for opening the page without parameters: it then shows BTC against USDT, invested in
  // USDT.
  const { base = 'BTC', quote = 'USDT', currency = 'USDT', product_id } = params;
  // The route sets only the first side. After that the tabs own it, and each change asks
  // useDualCoinProducts for another list.
  const [side, setSide] = useState(params.dual_type ?? DualCoinType.base);
  const live = useDualCoinProducts({ base, quote, currency, dual_type: side });
  const isBase = side === DualCoinType.base;
  // The side is the key of Product, so switching tabs mounts it anew and drops the choice made on
  // the other side. The product from the route is then searched for again, and if the new list
  // doesn't have it, the usual product is taken. Maintenance replaces Product altogether, so a
  // choice is lost then too.
  return (
    <TitledPage title={$st('dual_line_title', { base })}>
      <SwitchTabBar
        style={styles.sides}
        leftTitle={$st('dual_sell_high')}
        rightTitle={$st('dual_buy_low')}
        value={isBase ? SwitchTabItem.left : SwitchTabItem.right}
        onSelected={() => setSide(isBase ? DualCoinType.currency : DualCoinType.base)}
      />
      <Loaded of={live}>
        {({ products, isInMaintenance }) => (
          <ScrollView contentContainerStyle={styles.page}>
            {isInMaintenance ? (
              <Notes lines={[$st('dual_fm_maintenance_desc')]} />
            ) : (
              <Product key={side} products={products} first={product_id} onUnavailable={live.reload} />
            )}
          </ScrollView>
        )}
      </Loaded>
    </TitledPage>
  );
}
