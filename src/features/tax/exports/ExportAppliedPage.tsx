/*
 * Confirms that a request for a file was accepted, with fixed texts and a button that goes back.
 * ExportForm opens it after a successful answer.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { ResultView } from '@/ui/layout/ResultView';
import { TitledPage } from '@/ui/layout/TitledPage';
import { exportIds } from '../testIds';

const styles = StyleSheet.create({ body: { paddingHorizontal: 24 } });

/** Says that the service has begun to make a file. */
export default function ExportAppliedPage() {
  const $st = useStr();
  // The form has already cleared its days and started a reload before this page opens, so going
  // back needs no result.
  const goBack = useGoBack();
  return (
    <TitledPage title="">
      <View style={styles.body}>
        <ResultView
          title={$st('transaction_apply_submit_success')}
          lines={[$st('transaction_apply_submit_success_tip')]}
          button={{ text: $st('button_done'), testID: exportIds.done, onPress: goBack }}
        />
      </View>
    </TitledPage>
  );
}
