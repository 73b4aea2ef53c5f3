import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useFreshKycData } from '@/core/account/kycData';
import { isTradeEnabled } from '@/core/account/kycGates';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { PButton } from '@/ui/buttons/PButton';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { verifyIdentity } from '../useKYCDirect';

const styles = StyleSheet.create({
  place: { alignItems: 'center', gap: 16, padding: 24 },
  text: { fontSize: 14, lineHeight: 20, fontWeight: '700', textAlign: 'center' },
});

interface Props {
  /** The page's name in the reports. */
  from: string;
  children: ReactNode;
}

/** What only verified users may see; others are led to the check. Nobody is refused as long as their level isn't known. */
export function VerifiedOnly({ from, children }: Props) {
  const $st = useStr();
  const isAllowed = isTradeEnabled(useAccountInfo());
  const record = useFreshKycData();
  const verify = () => {
    ReportUtils.reportKYCEnterFrom(from);
    verifyIdentity(undefined, { autoStart: true });
  };
  return (
    <Loaded of={{ ...record, data: isAllowed }}>
      {(allowed) =>
        allowed ? (
          children
        ) : (
          <View style={styles.place}>
            <Text style={styles.text}>{$st('KYC_permission_failed')}</Text>
            <PButton type="primary" text={$st('account_kyc_go_certify')} onPress={verify} />
          </View>
        )
      }
    </Loaded>
  );
}
