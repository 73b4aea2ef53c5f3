import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigationIds } from '@/core/navigation/testIds';
import { LabelButton } from './LabelButton';

const styles = StyleSheet.create({ button: { alignSelf: 'center' } });

/** For a page without a header of its own: leads back, unless the page is a tab. In a sheet there is no page to leave. */
export function LeaveButton() {
  const $st = useStr();
  const navigation = useContext(NavigationContext);
  if (navigation?.getState()?.type !== 'stack' || !navigation.canGoBack()) return null;
  return (
    <LabelButton
      type="cancelV2"
      text={$st('go_back')}
      testID={navigationIds.back}
      style={styles.button}
      onPress={() => navigation.goBack()}
    />
  );
}
