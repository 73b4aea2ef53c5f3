import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Radio } from '@/ui/choices/Radio';
import { Text } from '@/ui/text/Text';
import { botIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    choice: { marginTop: 12, padding: 14, borderWidth: 1, borderRadius: 12, borderColor: theme.divider },
    chosen: { borderColor: theme.primary },
    texts: { flex: 1 },
    title: { fontSize: 15, lineHeight: 20, fontWeight: '500', color: theme.accent },
    returns: { marginTop: 4, fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

interface CloseChoice {
  /** Whether the bot's coins are turned into a single coin. */
  value: boolean;
  title: string;
  /** What the owner gets back; absent while it isn't known. */
  returns?: string;
}

interface Props {
  choices: readonly CloseChoice[];
  value: boolean | undefined;
  onChange: (converts: boolean) => void;
}

/** Choice of what happens to the coins of a bot that is stopped. */
export function CloseChoices({ choices, value: chosen, onChange }: Props) {
  const styles = useStyle(createStyles);
  return (
    <View role="radiogroup">
      {choices.map(({ value, title, returns }) => (
        <Radio
          key={String(value)}
          testID={botIds.coins(value)}
          checked={value === chosen}
          style={[styles.choice, value === chosen && styles.chosen]}
          onChange={() => onChange(value)}
        >
          <View style={styles.texts}>
            <Text style={styles.title}>{title}</Text>
            <Text style={styles.returns}>{returns}</Text>
          </View>
        </Radio>
      ))}
    </View>
  );
}
