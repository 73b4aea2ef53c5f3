/*
 * Lists the coins of the fund in two cards: first those that `isHeld` accepts, then the rest. One
 * live source feeds the page, and its list is split again on every render, so a coin changes cards
 * as soon as a reading changes the answer of `isHeld`. Each section turns its coins into rows, and
 * a press on a row hands only the name of the coin to the detail page. The page keeps no state of
 * its own.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText, percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { canInvest, type FundCoin, isHeld, yearlyRate } from '@/lib/earn/fundFigures';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { TitledPage } from '@/ui/layout/TitledPage';
import { RefreshControl } from '@/ui/lists/RefreshControl';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { FMOperationTip } from '../parts/FMOperationTip';
import { fundIds } from '../testIds';
import { useFMArbitrageListInfo } from '../useFund';

/**
 * `texts` takes the width that the icon and the right column leave. Its `minWidth` of 0 lets long
 * text shrink in a browser too, where it could otherwise push the amount out of the row.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flexGrow: 1, padding: 12, paddingBottom: 40, gap: 12 },
    sections: { gap: 12 },
    about: { paddingHorizontal: 4, fontSize: 13, lineHeight: 19, color: theme.accentSub },
    title: {
      marginTop: 8,
      marginBottom: 12,
      paddingHorizontal: 4,
      fontSize: 16,
      lineHeight: 22,
      fontWeight: '700',
      color: theme.accent,
    },
    card: { paddingHorizontal: 16, paddingVertical: 6, borderRadius: 16, backgroundColor: theme.card },
    row: { minHeight: 64, flexDirection: 'row', alignItems: 'center', gap: 12 },
    texts: { flex: 1, minWidth: 0, gap: 2 },
    right: { alignItems: 'flex-end', gap: 2 },
    coin: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    gain: { color: theme.increase },
  });

/**
 * The right side has three cases. A coin in the fund shows its total, and its interest if there is
 * some. A coin that isn't held and can't be put in shows that the fund is full. Otherwise the
 * place stays empty. A held coin never shows the text for a full fund, because its balance takes
 * that place.
 */
function CoinItem({ item }: { item: FundCoin }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The amount is text, so it has to be compared as a number: "0" is a truthy string and would
  // show a line with no gain.
  const hasInterest = new SafeDecimal(item.interestAmount).gt(0);
  return (
    <TouchableOpacity
      testID={fundIds.coin(item.coin)}
      style={styles.row}
      onPress={() => navigate('FMDetailPage', { coin: item.coin })}
    >
      <IconCoinMarket target={item.coin} size={32} />
      <View style={styles.texts}>
        <Text style={styles.coin}>{item.coin}</Text>
        <Text style={styles.text}>{$st('fm_arbitrage_annualized', { rate: percentText(yearlyRate(item)) })}</Text>
      </View>
      {isHeld(item) ? (
        <View style={styles.right}>
          <Text style={styles.coin}>{amountText(item.total, item.coin)}</Text>
          {hasInterest && (
            <Text style={[styles.text, styles.gain]}>
              {amountText(item.interestAmount, item.coin, { sign: true, exact: true })}
            </Text>
          )}
        </View>
      ) : (
        !canInvest(item) && <Text style={styles.text}>{$st('fm_arbitrage_full')}</Text>
      )}
      <Icon name="chevronRight" size={16} color={theme.secondary} />
    </TouchableOpacity>
  );
}

/**
 * Gives nothing for an empty group, so that no heading stands above an empty card. The hook has to
 * stay above that return, since React needs the same hooks in each render.
 */
function Section({ title, coins }: { title: string; coins: readonly FundCoin[] }) {
  const styles = useStyle(createStyles);
  if (coins.length === 0) return null;
  return (
    <View>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <View style={styles.card}>
        {coins.map((item) => (
          <CoinItem key={item.coin} item={item} />
        ))}
      </View>
    </View>
  );
}

/** Page that lists the coins which the fund takes. Those that the user has in the fund come first. */
export default function FMListPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The same source drives the pull to reload and the list. The text about the fund and the tip
  // stand outside `Loaded`, so they don't depend on the list being there.
  const coins = useFMArbitrageListInfo();
  return (
    <TitledPage title={$st('fm_arbitrage_title')}>
      <ScrollView
        contentContainerStyle={styles.page}
        refreshControl={<RefreshControl refreshing={coins.isReloading} onRefresh={coins.reload} />}
      >
        <Text style={styles.about}>{$st('fm_arbitrage_about')}</Text>
        <FMOperationTip tellsRule />
        <Loaded of={coins} empty={$st('fm_arbitrage_none')}>
          {(list) => (
            <View style={styles.sections}>
              <Section title={$st('fm_arbitrage_held')} coins={list.filter(isHeld)} />
              <Section title={$st('fm_arbitrage_not_held')} coins={list.filter((item) => !isHeld(item))} />
            </View>
          )}
        </Loaded>
      </ScrollView>
    </TitledPage>
  );
}
