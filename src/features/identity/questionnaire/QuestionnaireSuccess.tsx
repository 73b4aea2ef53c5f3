import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { Illustration } from '@/ui/icons/Illustration';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { identityIds } from '../testIds';
import { getQuestionnaireStatus } from './status';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { alignItems: 'center', paddingTop: 48 },
    title: { marginTop: 20 },
    text: { marginTop: 8, marginBottom: 32, fontSize: 14, lineHeight: 21, textAlign: 'center', color: theme.accentSub },
  });

/** The answers are with the exchange, which may take a while with them. */
export function QuestionnaireSuccess() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const goBack = useGoBack();
  useEffect(() => {
    getQuestionnaireStatus().catch(() => {});
  }, []);
  return (
    <View style={styles.box}>
      <Illustration name="guarded" size={120} />
      <CenterTitleText text={$st('submit_success')} style={styles.title} />
      <Text style={styles.text}>{$st('questionnaire_success_desc')}</Text>
      <PButton block type="primary" text={$st('button_confirm')} testID={identityIds.done} onPress={goBack} />
    </View>
  );
}
