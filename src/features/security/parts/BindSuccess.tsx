import { StackActions, useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { SubmitButton } from '@/features/verification';
import { Illustration } from '@/ui/icons/Illustration';
import { Notes } from '@/ui/text/Notes';
import { Text } from '@/ui/text/Text';
import { securityIds } from '../testIds';
import { CopyBox } from './CopyBox';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { alignItems: 'center', paddingVertical: 24 },
    title: { marginTop: 20, fontSize: 20, lineHeight: 28, fontWeight: '700', color: theme.green },
    tip: { marginTop: 8, fontSize: 14, lineHeight: 21, textAlign: 'center', color: theme.accentSub },
    key: { gap: 10 },
  });

/** Shows the key of the new authenticator for the last time: whoever writes it down can set up another phone. */
export function BindSuccess({ optKey }: { optKey: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const navigation = useNavigation();
  return (
    <View>
      <View style={styles.box}>
        <Illustration name="guarded" size={112} />
        <Text style={styles.title}>{$st('account_bind_ga_success')}</Text>
        <Text style={styles.tip}>{$st('account_bind_ga_success_tip')}</Text>
      </View>
      <View style={styles.key}>
        <CopyBox what="key" label={$st('account_bind_ga_key')} text={optKey} />
        <Notes isWarning lines={[$st('account_bind_ga_record_key')]} />
      </View>
      <SubmitButton
        text={$st('button_done')}
        testID={securityIds.done}
        onPress={() => navigation.dispatch(StackActions.popTo(MainRouterName.MultiFactorAuth))}
      />
    </View>
  );
}
