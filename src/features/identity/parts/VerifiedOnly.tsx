/*
 * Lets content through after a fixed sequence of checks: the level must be known, trading must be
 * enabled for the account, and the Social Security number must be on record. The first two missing
 * conditions are told apart by the loading wrapper, which gets the request's state together with
 * the verdict on the account. Each gap that the user can fill is shown by the same small view,
 * with its own text and action.
 */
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
import { useCheckNotice } from '../useCheckNotice';
import { verifyIdentity } from '../useKYCDirect';
import { useSSNCheck, useSSNInputSheet } from '../useSSNCallback';

const styles = StyleSheet.create({
  place: { alignItems: 'center', gap: 16, padding: 24 },
  text: { fontSize: 14, lineHeight: 20, fontWeight: '700', textAlign: 'center' },
});

function Missing({ text, action, onPress }: { text: string; action: string; onPress: () => void }) {
  return (
    <View style={styles.place}>
      <Text style={styles.text}>{text}</Text>
      <PButton type="primary" text={action} onPress={onPress} />
    </View>
  );
}

interface Props {
  /** Name of the page in the reports. */
  from: string;
  children: ReactNode;
}

/**
 * Shows its content to verified users only. Others are led to what is missing: the identity check, or their Social
 * Security number. Nobody is refused while their level isn't known.
 */
export function VerifiedOnly({ from, children }: Props) {
  const $st = useStr();
  const isAllowed = isTradeEnabled(useAccountInfo());
  const hasNumber = useSSNCheck();
  const askForNumber = useSSNInputSheet();
  const record = useFreshKycData();
  const notice = useCheckNotice({ text: 'KYC_permission_failed', action: 'account_kyc_go_certify' });
  const verify = () => {
    ReportUtils.reportKYCEnterFrom(from);
    verifyIdentity(undefined, { autoStart: true });
  };
  // `data` stands after the spread and so replaces the record's own. The callback gets the verdict
  // on the account, while the record's other fields reach `Loaded` unchanged.
  return (
    <Loaded of={{ ...record, data: isAllowed }}>
      {(allowed) => {
        if (!allowed) return <Missing text={$st(notice.text)} action={$st(notice.action)} onPress={verify} />;
        // Asked only after the identity check is settled, so a user who lacks both is led to the
        // check first.
        if (hasNumber) return children;
        return <Missing text={$st('ssn_sheet_content')} action={$st('ssn_add')} onPress={askForNumber} />;
      }}
    </Loaded>
  );
}
