import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import type { AmountInput } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { TradeField } from '@/ui/inputs/TradeField';
import { TradeSlider } from '@/ui/inputs/TradeSlider';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { Text } from '@/ui/text/Text';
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

/** How much goes into the grid, beside what there is and what it takes. */
export function InvestmentField({ params, error, onChange }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { symbol, invest, investPercent, useAllCoins, earnCoinDisplay, minInvest, totalAvailable, earnPrecision } =
    params;
  const coin = useAllCoins ? symbol.baseDisplay : earnCoinDisplay;
  const amount = (figure: string) =>
    figure === '' ? UNKNOWN_FIGURE : `${NumberUtils.numberWithCommas(figure)} ${coin}`;
  const facts = [
    { title: $st('grid_form_available'), value: amount(totalAvailable) },
    { title: $st('grid_form_least'), value: amount(minInvest) },
  ];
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
        {facts.map(({ title, value }) => (
          <Text key={title} style={styles.fact}>
            {title} <Text style={styles.figure}>{value}</Text>
          </Text>
        ))}
      </View>
    </View>
  );
}
