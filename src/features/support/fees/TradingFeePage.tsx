/*
 * Shows one card for each fee of trading: first offers for certain pairs, then the usual taker and
 * maker fees, then the fees of changing coins in one step. The order fees come from the global
 * config, which the page refreshes when it opens, and the one-step fees from the swap rates. Both
 * are brought into the same shape, so one piece of layout draws them all. Nothing is drawn until
 * the order fees are known, even if the swap rates are there earlier.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useUserVersion } from '@/core/account/useAccount';
import { refreshGlobalConfig, type SpotFees, useGlobalConfig } from '@/core/config/configFiles';
import type { Translate } from '@/core/i18n/translate';
import { useStr } from '@/core/i18n/useTranslators';
import { useSwapRates } from '@/core/swap/pairSwapConfig';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useAnswer } from '@/lib/common/streamHooks';
import { SMALL_BALANCE_FEE } from '@/lib/trade/wireOneStep';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { supportIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { gap: 12, padding: 16 },
    card: { padding: 16, borderRadius: 16, backgroundColor: theme.card },
    text: { fontSize: 15, lineHeight: 22, fontWeight: '700', color: theme.accent },
    pairs: { marginTop: 8, flexDirection: 'row', flexWrap: 'wrap' },
    pair: { width: '33%', paddingVertical: 4, fontSize: 14, lineHeight: 20, color: theme.accentSub },
    note: { paddingHorizontal: 16, fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

/**
 * What one card shows. The text is already translated and contains the fee.
 */
interface Fee {
  text: string;
  /** Pairs to which the fee applies. Absent for the fee of all other pairs. */
  pairs?: readonly string[];
}

/** Fees of orders; nothing while they aren't known. */
function tradingFees($st: Translate, { taker, maker, extra = [] }: SpotFees): Fee[] | undefined {
  // Without both usual fees the whole result is undefined, even if there are offers in `extra`, so
  // the page never lists offers as if they were all the fees.
  if (!taker || !maker) return undefined;
  // Equal fees are merged into one text. They are compared as strings: "0.10%" and "0.10%" give
  // one card, while "0.1%" and "0.10%" would give two.
  const usual =
    taker === maker
      ? [$st('trade_fee_tm_all', { tm: maker })]
      : [$st('trade_fee_taker', { taker }), $st('trade_fee_maker', { maker })];
  return [
    ...extra.map(({ fee, symbols }) => ({ text: $st('trade_fee_coin_pairs', { fee }), pairs: symbols })),
    ...usual.map((text) => ({ text })),
  ];
}

/**
 * Rates are fractions, so 0.001 becomes 0.1 before it is formatted as a percentage. SafeDecimal
 * does the multiplication, since plain floating-point numbers could add stray digits.
 */
const rateText = (rate: number | string): string => percentText(SafeDecimal.mul(rate, 100));

/**
 * Fees for changing one coin into another in one step. They are part of the price, so the order book doesn't show them.
 */
function useOneStepFees(): Fee[] {
  // While the rates are unknown, both spreads add nothing and just the fee for small balances
  // remains, which is a constant of the app. That way a lost answer leaves out a card instead of
  // showing a wrong figure.
  const $st = useStr();
  const rates = useSwapRates();
  return [
    ...(rates ? [{ text: $st('trade_fee_one_step', { fee: rateText(rates.usual) }) }] : []),
    ...(rates?.others ?? []).map(({ rate, symbols }) => ({
      text: $st('trade_fee_one_step_pairs', { fee: rateText(rate) }),
      pairs: symbols,
    })),
    { text: $st('trade_fee_small_balances', { fee: rateText(SMALL_BALANCE_FEE) }) },
  ];
}

/**
 * The key of a card joins its text and its pairs, because two offers may have the same fee and
 * thus the same text.
 */
export default function TradingFeePage() {
  const $st = useStr();
  const oneStep = useOneStepFees();
  const styles = useStyle(createStyles);
  const { isV2 } = useUserVersion();
  // Users of the second version have a fee table of their own. The selector picks out `spot`, and
  // gives undefined while the config or that table is missing.
  const spot = useGlobalConfig(({ fees, feesV2 }) => (isV2 ? feesV2 : fees)?.spot);
  // The answer itself isn't displayed. It tells whether the refresh failed and how to repeat it,
  // while the figures are read from the config above.
  const reading = useAnswer('trading fees', refreshGlobalConfig);
  const fees = spot && tradingFees($st, spot);
  // An answer without fees counts as a failure.
  const failure = reading.failure ?? (reading.data && !fees);
  return (
    <TitledPage title={$st('account_trading_fee')}>
      <Loaded of={{ data: fees, failure, reload: reading.reload }}>
        {(known) => (
          <ScrollView contentContainerStyle={styles.content}>
            {[...known, ...oneStep].map(({ text, pairs }) => (
              <View key={[text, ...(pairs ?? [])].join()} testID={supportIds.fee} style={styles.card}>
                <Text style={styles.text}>{text}</Text>
                {pairs && (
                  <View style={styles.pairs}>
                    {pairs.map((pair) => (
                      <Text key={pair} style={styles.pair}>
                        {pair}
                      </Text>
                    ))}
                  </View>
                )}
              </View>
            ))}
            <Text style={styles.note}>{$st('trade_fee_note')}</Text>
          </ScrollView>
        )}
      </Loaded>
    </TitledPage>
  );
}
