/*
 * Shows a centred message with one button that leads to the identity check. A press first reports
 * the entry under the fixed source 'deposit', then picks the route by product.
 */
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { PButton } from '@/ui/buttons/PButton';
import { Text } from '@/ui/text/Text';

const styles = StyleSheet.create({
  place: { alignItems: 'center', gap: 16, padding: 24 },
  text: { fontSize: 14, lineHeight: 20, fontWeight: '700', textAlign: 'center' },
});

/** Stands in place of what only verified users see. `depositNeedLevel` is the level that it takes. */
export function KycGuideView({ depositNeedLevel }: { depositNeedLevel: number }) {
  const $st = useStr();
  const verify = () => {
    ReportUtils.reportKYCEnterFrom('deposit');
    // The US route takes no level and asks the result page to start by itself. Elsewhere the level
    // travels along: a `depositNeedLevel` of 2 opens the application with `{ shouldLevel: 2 }`.
    if (AppConstants.isProductUS) navigate(MainRouterName.KycResultPage, { autoStart: true });
    else navigate(MainRouterName.KYC_LEVEL_ONE_APPLY, { shouldLevel: depositNeedLevel });
  };
  return (
    <View style={styles.place}>
      <Text style={styles.text}>{$st('KYC_permission_failed')}</Text>
      <PButton type="primary" text={$st('account_kyc_go_certify')} onPress={verify} />
    </View>
  );
}
