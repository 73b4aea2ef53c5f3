import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { AMOUNT_KEYS, pressAmountKey } from '../amountKeys';
import { bankPaymentIds } from '../testIds';

/** Height of a key in points, and the least one on a low screen. */
const KEY = 62;
const LEAST_KEY = 44;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    pad: {
      flexGrow: 1,
      minHeight: 4 * LEAST_KEY,
      maxHeight: 4 * KEY,
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignContent: 'stretch',
      width: '100%',
      maxWidth: 420,
      alignSelf: 'center',
    },
    key: { width: '33.33%', minHeight: LEAST_KEY, alignItems: 'center', justifyContent: 'center' },
    text: { fontSize: 28, lineHeight: 36, fontWeight: '500', color: theme.accent },
  });

interface Props {
  /** Gets a function that applies the pressed key to the latest amount, so that quick presses are never lost. */
  onChange: (change: (amount: string) => string) => void;
  disabled?: boolean;
}

/** The keys for an amount in US dollars. */
export function UsdNumberKeypad({ onChange, disabled = false }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <View style={styles.pad}>
      {AMOUNT_KEYS.map((key) => (
        <TouchableOpacity
          key={key}
          testID={bankPaymentIds.key(key)}
          accessibilityLabel={key === 'del' ? $st('usd_keypad_delete') : undefined}
          disabled={disabled}
          style={styles.key}
          onPress={() => onChange((amount) => pressAmountKey(amount, key))}
        >
          {key === 'del' ? (
            <Icon name="backspace" size={28} color={theme.accent} />
          ) : (
            <Text style={styles.text}>{key}</Text>
          )}
        </TouchableOpacity>
      ))}
    </View>
  );
}
