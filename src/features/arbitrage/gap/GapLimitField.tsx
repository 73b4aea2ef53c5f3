import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { ANY_GAP, gapLimitError } from '@/lib/bot-trading/arbitrage/gapLimit';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { TradeField } from '@/ui/inputs/TradeField';
import { Text } from '@/ui/text/Text';
import { arbitrageIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    any: { minHeight: 30, paddingHorizontal: 10, justifyContent: 'center', borderRadius: 6 },
    idle: { backgroundColor: theme.c_F2F4F7_1 },
    chosen: { backgroundColor: theme.primarySub },
    text: { fontSize: 12, fontWeight: '700', color: theme.accent },
    percent: { marginRight: 8, fontSize: 13, color: theme.accentSub },
    end: { flexDirection: 'row', alignItems: 'center', paddingRight: 8 },
  });

interface Props {
  /** Price gap in percent, or `ANY_GAP`. */
  value: string;
  onChange: (value: string) => void;
  /** Offers `ANY_GAP`, which lets the bot trade at any price gap. */
  offersAny?: boolean;
  /** The limit is for selling: the bot sells while the gap is below it. */
  isClosing?: boolean;
}

/** Field for the price gap that a bot waits for. It shows the error of `gapLimitError` by itself. */
export function GapLimitField({ value, onChange, offersAny = false, isClosing = false }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const isAny = value === ANY_GAP;
  return (
    <TradeField
      testID={arbitrageIds.gapLimit}
      label={$st(isClosing ? 'fsa_gap_limit_close' : 'fsa_gap_limit')}
      value={isAny ? '' : value}
      precision={2}
      supportNegative
      error={gapLimitError(value, $st)}
      hint={isAny ? $st('fsa_gap_any_hint') : undefined}
      onTextChanged={onChange}
      renderSuffixView={() => (
        <View style={styles.end}>
          <Text style={styles.percent}>%</Text>
          {offersAny && (
            <TouchableOpacity
              testID={arbitrageIds.anyGap}
              accessibilityState={{ selected: isAny }}
              style={[styles.any, isAny ? styles.chosen : styles.idle]}
              onPress={() => onChange(isAny ? '' : ANY_GAP)}
            >
              <Text style={[styles.text, isAny && { color: theme.primary }]}>{$st('fsa_gap_limit_max')}</Text>
            </TouchableOpacity>
          )}
        </View>
      )}
    />
  );
}
