/*
 * Ends the setup of an authenticator with a success picture, the key in a box that copies it, a
 * warning to record it, and a button that leaves. The key comes in as a prop and goes straight to
 * CopyBox; this component neither requests nor stores it.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { popTo } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { SubmitButton } from '@/features/verification';
import { Notes } from '@/ui/text/Notes';
import { securityIds } from '../testIds';
import { CopyBox } from './CopyBox';
import { PictureHead } from './PictureHead';

const styles = StyleSheet.create({ key: { marginTop: 24, gap: 10 } });

/**
 * Shows the key of the new authenticator for the last time. A user who writes it down can set up another phone with it.
 */
export function BindSuccess({ optKey }: { optKey: string }) {
  const $st = useStr();
  // Used by the button to pop to MultiFactorAuth by name. Going back a single step could land the
  // user on a page of the setup that is already finished.
  const navigation = useNavigation();
  return (
    <View>
      <PictureHead
        isGood
        picture="guarded"
        title={$st('account_bind_ga_success')}
        text={$st('account_bind_ga_success_tip')}
      />
      <View style={styles.key}>
        <CopyBox what="key" label={$st('account_bind_ga_key')} text={optKey} />
        <Notes isWarning lines={[$st('account_bind_ga_record_key')]} />
      </View>
      <SubmitButton
        text={$st('button_done')}
        testID={securityIds.done}
        onPress={() => navigation.dispatch(popTo(MainRouterName.MultiFactorAuth))}
      />
    </View>
  );
}
