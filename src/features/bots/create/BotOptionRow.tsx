import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import type { BotLine } from '../BotKind';
import { createBotIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 76, flexDirection: 'row', alignItems: 'center', gap: 14, paddingVertical: 10 },
    icon: { width: 52, height: 52, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
    texts: { flex: 1, minWidth: 0 },
    title: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    text: { marginTop: 2, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

interface Props {
  name: string;
  line: BotLine;
  onPress: () => void;
}

/** How an entry of the catalogue looks. */
export function BotOptionRow({ name, line, onPress }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <TouchableOpacity testID={createBotIds.line(name)} style={styles.row} onPress={onPress}>
      <View style={[styles.icon, { backgroundColor: theme.primarySub }]}>
        <Icon name={line.icon} size={26} color={theme.primary} />
      </View>
      <View style={styles.texts}>
        <Text style={styles.title}>{$st(line.title)}</Text>
        <Text style={styles.text}>{$st(line.text)}</Text>
      </View>
      <Icon name="chevronRight" size={18} color={theme.secondary} />
    </TouchableOpacity>
  );
}
