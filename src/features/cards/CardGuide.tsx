import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { cardIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { flexGrow: 1, alignItems: 'center', paddingTop: 40, paddingHorizontal: 24, gap: 14 },
    text: { fontSize: 14, lineHeight: 21, textAlign: 'center', color: theme.accentSub },
    button: { marginTop: 14 },
  });

export interface Guide {
  icon: IconName;
  title: string;
  lines: readonly string[];
  /** Button with which the user can solve the problem. */
  action?: { text: string; onPress: () => void };
}

interface Props extends Guide {
  /** The card has just been added: screen readers go on with the title. */
  isNew?: boolean;
}

/** Tells why a card can't pay, and what the user can do about it. */
export function CardGuide({ icon, title, lines, action, isNew }: Props) {
  const styles = useStyle(createStyles);
  return (
    <View testID={cardIds.guide} style={styles.box}>
      <Icon name={icon} size={56} />
      <CenterTitleText isLive isReadFirst={isNew} text={title} />
      {lines.map((line) => (
        <Text key={line} style={styles.text}>
          {line}
        </Text>
      ))}
      {action && (
        <PButton
          block
          type="primary"
          text={action.text}
          testID={cardIds.guideAction}
          style={styles.button}
          onPress={action.onPress}
        />
      )}
    </View>
  );
}
