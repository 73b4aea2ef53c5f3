import { StyleSheet, View } from 'react-native';
import { useAppConfig } from '@/core/config/configFiles';
import { useStr } from '@/core/i18n/useTranslators';
import { openAppRoute, readAppRoute } from '@/core/navigation/openAppRoute';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import { FormPage } from '@/ui/layout/FormPage';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { openGrowthForm } from '../openGrowthForm';
import { trialFundIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    icon: { alignSelf: 'center', marginTop: 72 },
    title: { marginTop: 20 },
    text: { marginTop: 8, fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.accentSub },
    button: { marginTop: 40 },
  });

/** The trial fund has been paid: it leads on to a bot for it. */
export default function TrialFundSuccessScreen() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const route = readAppRoute(useAppConfig().trialFund?.receivedNav);
  const tryBot = () => {
    void ReportManager.report(AppReportEventName.trial_fund_try_the_bot);
    if (route) openAppRoute(route);
    else openGrowthForm();
  };
  return (
    <FormPage header={<NavigationHeader />}>
      <View style={styles.icon}>
        <Icon name="checkSolid" size={64} color={theme.increase} />
      </View>
      <CenterTitleText text={$st('trial_fund_success_title')} style={styles.title} />
      <Text style={styles.text}>{$st('trial_fund_success_desc')}</Text>
      <PButton
        type="primary"
        block
        testID={trialFundIds.tryBot}
        text={$st('try_the_bot')}
        style={styles.button}
        onPress={tryBot}
      />
    </FormPage>
  );
}
