import { NavigationContext } from '@react-navigation/native';
import { useContext } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigationIds } from '@/core/navigation/testIds';
import { LabelButton } from './LabelButton';

const styles = StyleSheet.create({ button: { alignSelf: 'center' } });

/**
 * Button that leads back, for a page without a header of its own. It isn't drawn on a tab or in a sheet, where there is
 * no page to leave.
 */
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
