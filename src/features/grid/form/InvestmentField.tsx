import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import type { AmountInput } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { type RoundingMode, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { MessageKey } from '@/locales/en';
import { TradeField } from '@/ui/inputs/TradeField';
import { TradeSlider } from '@/ui/inputs/TradeSlider';
import { Text } from '@/ui/text/Text';
import { amountText } from '../amountText';
import { gridIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    slider: { marginTop: 10 },
    facts: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 16, marginTop: 6 },
    fact: { fontSize: 12, lineHeight: 18, color: theme.accentSub },
    figure: { color: theme.accent },
  });

interface Props {
  params: GridUserParams;
  error?: string;
  onChange: (amount: AmountInput) => void;
}

const { ROUND_CEIL } = SafeDecimal;

/** What there is, and what it takes. */
function factsOf(params: GridUserParams): { title: MessageKey; value: string }[] {
  const { symbol, useAllCoins, earnCoinDisplay, minInvest, totalAvailable, required } = params;
  const { baseDisplay, quote } = symbol;
  const least = {
    title: 'grid_form_least',
    value: amountText(minInvest, useAllCoins ? baseDisplay : earnCoinDisplay, ROUND_CEIL),
  } as const;
  if (!useAllCoins)
    return [{ title: 'grid_form_available', value: amountText(totalAvailable, earnCoinDisplay) }, least];
  const both = (base: string | undefined, other: string | undefined, rounding?: RoundingMode) =>
    `${amountText(base, baseDisplay, rounding)} + ${amountText(other, quote, rounding)}`;
  return [
    least,
    { title: 'grid_form_needed', value: both(required?.needBase, required?.needQuote, ROUND_CEIL) },
    { title: 'grid_form_available', value: both(params.baseAvailable, params.quoteAvailable) },
  ];
}

/** How much goes into the grid, beside what there is and what it takes. */
export function InvestmentField({ params, error, onChange }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { symbol, invest, investPercent, useAllCoins, earnCoinDisplay, earnPrecision } = params;
  const coin = useAllCoins ? symbol.baseDisplay : earnCoinDisplay;
  return (
    <View>
      <TradeField
        testID={gridIds.invest}
        label={`${$st(useAllCoins ? 'trade_grid_per_volume' : 'trading_total_investment')} (${coin})`}
        value={invest}
        precision={earnPrecision}
        error={error}
        onTextChanged={(text) => onChange({ moved: 'text', text, slider: 0 })}
      />
      {!useAllCoins && (
        <TradeSlider
          style={styles.slider}
          mainColor={theme.primary}
          bgColor={theme.secondarySub}
          progress={investPercent}
          onProgressChanged={({ nativeEvent }) => onChange({ moved: 'slider', text: '', slider: nativeEvent.progress })}
        />
      )}
      <View style={styles.facts}>
        {factsOf(params).map(({ title, value }) => (
          <Text key={title} style={styles.fact}>
            {$st(title)} <Text style={styles.figure}>{value}</Text>
          </Text>
        ))}
      </View>
    </View>
  );
}
