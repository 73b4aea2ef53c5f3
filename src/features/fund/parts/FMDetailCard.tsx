/*
 * Draws the balance of one coin in the fund with its worth in USDT, three figures about its
 * interest, and the buttons to take coins out and put them in. It keeps no state of its own: the
 * figures come from the record on each render, and a press only hands the kind of operation to the
 * parent. Two flags, for taking more and for giving back, decide both whether a button works and
 * which reason stands below the buttons.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText, percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { canInvest, type FundCoin, redeemable, yearlyRate } from '@/lib/earn/fundFigures';
import { FMTradType } from '@/lib/earn/fundOperation';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Card } from '@/ui/layout/Card';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { Text } from '@/ui/text/Text';
import { CoinWorth } from '@/ui/tickers/CoinWorth';
import { fundIds } from '../testIds';
import { useFMForbidOperation } from '../useFund';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    texts: { flex: 1, minWidth: 0 },
    name: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    total: { fontSize: 24, lineHeight: 32, fontWeight: '700', color: theme.accent },
    factTitle: { color: theme.accentSub },
    value: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
    reason: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

interface Props {
  item: FundCoin;
  /** Interest of the last 24 hours; absent until it is known. */
  lastProfit: SafeDecimal | undefined;
  onTrade: (type: FMTradType) => void;
}

/** Card with the user's balance of a coin in the fund, and buttons to put coins in and take them out. */
export function FMDetailCard({ item, lastProfit, onTrade }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const colorOf = useGainColor();
  // While the fund is closed both buttons are off, whatever the two flags below say. The reasons
  // under the buttons don't depend on this.
  const isClosed = useFMForbidOperation();
  const { coin } = item;
  const takesMore = canInvest(item);
  // This can be false although there is a balance; then a line below the buttons gives the reason.
  // With a total of zero the button is off without one.
  const givesBack = redeemable(item).gt(0);
  // The amount may be undefined, as the interest of the last day is until the records are there,
  // so amountText has to accept that.
  const gain = (amount: SafeDecimal | string | undefined) => amountText(amount, coin, { sign: true, exact: true });
  // The title is also the key of its row, so two facts must not share a title in any language. The
  // colour of a value is worked out from its finished text, not from the number.
  const facts = [
    { title: $st('fm_arbitrage_rate'), value: percentText(yearlyRate(item)) },
    { title: $st('fm_arbitrage_24_profit'), value: gain(lastProfit), testID: fundIds.profit },
    { title: $st('fm_arbitrage_history_profit'), value: gain(item.interestGranted) },
  ];
  return (
    <Card>
      <View style={styles.head}>
        <IconCoinMarket target={coin} size={40} />
        <View style={styles.texts}>
          <Text style={styles.name}>{$st('fm_arbitrage_balance')}</Text>
          <Text testID={fundIds.total} style={styles.total}>
            {amountText(item.total, coin)}
          </Text>
          <CoinWorth coin={coin} amount={item.total} quote="USDT" />
        </View>
      </View>
      <View>
        {facts.map(({ title, value, testID }) => (
          <LeftRightTextRow
            key={title}
            leftText={title}
            rightText={
              <Text testID={testID} style={[styles.value, { color: colorOf(value) }]}>
                {value}
              </Text>
            }
            leftTextStyle={styles.factTitle}
          />
        ))}
      </View>
      <ButtonRow
        buttons={[
          {
            testID: fundIds.redeem,
            text: $st('fm_arbitrage_redeem'),
            disabled: isClosed || !givesBack,
            onPress: () => onTrade(FMTradType.redeem),
          },
          {
            testID: fundIds.invest,
            text: $st('fm_arbitrage_invest'),
            disabled: isClosed || !takesMore,
            onPress: () => onTrade(FMTradType.invest),
          },
        ]}
      />
      {!givesBack && new SafeDecimal(item.total).gt(0) && (
        <Text style={styles.reason}>{$st('fm_arbitrage_not_redeemable', { coin })}</Text>
      )}
      {!takesMore && <Text style={styles.reason}>{$st('fm_arbitrage_full_text', { coin })}</Text>}
    </Card>
  );
}
