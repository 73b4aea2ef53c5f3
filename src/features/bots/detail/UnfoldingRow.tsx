import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    strip: { marginHorizontal: 12, overflow: 'hidden', backgroundColor: theme.card },
    last: { borderBottomLeftRadius: 16, borderBottomRightRadius: 16 },
    line: { height: 52, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16 },
    ruled: { borderBottomWidth: StyleSheet.hairlineWidth, borderColor: theme.divider },
    number: { minWidth: 40, fontSize: 13, color: theme.accentSub },
    time: { flex: 1, fontSize: 13, color: theme.accentSub },
    text: { fontSize: 13, color: theme.accentSub },
    more: { paddingHorizontal: 16, paddingBottom: 16, gap: 14, backgroundColor: theme.bgSub },
  });

interface LineProps {
  number?: string;
  time: number;
  /** A text, or an element in its place. */
  result: ReactNode;
}

function LineTexts({ number, time, result }: LineProps) {
  const styles = useStyle(createStyles);
  const dates = useDateFormatter();
  return (
    <>
      {number !== undefined && <Text style={styles.number}>{number}</Text>}
      <Text style={styles.time}>{dates.month_minute(time)}</Text>
      {typeof result === 'string' ? <Text style={styles.text}>{result}</Text> : result}
    </>
  );
}

interface Props extends LineProps {
  testID: string;
  isExpanded: boolean;
  /** Whether this row is the last one of its card. */
  isLast: boolean;
  /** Whether the record ended with a profit. */
  isGain: boolean;
  onToggle: () => void;
  /** Another line above this row. */
  above?: LineProps;
  /** Content that a press unfolds. */
  children: ReactNode;
}

/** A row for one of a bot's records: its number, its time and its result. A press shows the details. */
export function UnfoldingRow({ testID, isExpanded, isLast, isGain, onToggle, above, children, ...line }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <View style={[styles.strip, isLast && styles.last]}>
      {above && (
        <View style={[styles.line, styles.ruled]}>
          <LineTexts {...above} />
        </View>
      )}
      <TouchableOpacity
        testID={testID}
        accessibilityState={{ expanded: isExpanded }}
        style={[styles.line, !isLast && styles.ruled]}
        onPress={onToggle}
      >
        <LineTexts {...line} />
        <Icon
          name={isExpanded ? 'chevronUp' : 'chevronDown'}
          size={14}
          color={isGain ? theme.increase : theme.secondary}
        />
      </TouchableOpacity>
      {isExpanded && <View style={styles.more}>{children}</View>}
    </View>
  );
}
