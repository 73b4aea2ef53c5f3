import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { Illustration } from '@/ui/icons/Illustration';
import { Text } from '@/ui/text/Text';
import { securityIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { alignItems: 'center', paddingTop: 32 },
    title: { marginTop: 20, fontSize: 20, lineHeight: 28, fontWeight: '700', color: theme.green },
    tip: { marginTop: 8, fontSize: 14, lineHeight: 21, textAlign: 'center', color: theme.accentSub },
    release: { marginTop: 80, width: 'auto', paddingHorizontal: 28 },
    releaseText: { fontSize: 15 },
  });

interface Props {
  tip: string;
  /** What the button under it does: let go of what guards the account. */
  releaseText: string;
  isBusy?: boolean;
  onRelease: () => void;
}

/** Tells that something guards the account. */
export function BoundView({ tip, releaseText, isBusy, onRelease }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.box}>
      <Illustration name="guarded" size={132} />
      <Text style={styles.title}>{$st('ga_safe')}</Text>
      <Text style={styles.tip}>{tip}</Text>
      <PButton
        text={releaseText}
        testID={securityIds.release}
        loading={isBusy}
        style={styles.release}
        textStyle={styles.releaseText}
        onPress={onRelease}
      />
    </View>
  );
}
