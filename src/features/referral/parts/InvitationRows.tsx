/*
 * Shows the user's code and link as two rows, each with a button to copy and one to send.
 * InvitationRows asks for both values with one useReferral call and hands each to an
 * InvitationRow, which knows by its kind which label, test id and report name to use. A tap goes
 * to the clipboard or to the platform's sending, and the outcome decides whether a toast appears
 * and whether the action is reported.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { type Referral, useReferral } from '@/core/referral/useReferral';
import { ReportUtils } from '@/core/reports/ReportUtils';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { copyText } from '@/platform/clipboard';
import { sendText } from '@/platform/sendText';
import { PButton } from '@/ui/buttons/PButton';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { Loaded } from '@/ui/loading/Loaded';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { referralIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { paddingHorizontal: 16, paddingVertical: 14, gap: 10 },
    label: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    value: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    link: { fontSize: 13, lineHeight: 18 },
    line: { marginHorizontal: 16 },
    buttons: { flexDirection: 'row', gap: 10 },
    button: { flex: 1 },
  });

/** Row with the user's code or link, and buttons to copy and to send it. */
function InvitationRow({ kind, value }: { kind: keyof Referral; value: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The kind becomes part of the reported name: copying the link reports "referral_link" with the
  // action "copy".
  const report = (action: string) => ReportUtils.reportInviteShare(`referral_${kind}`, action, '');
  const copy = async () => {
    // Without a successful copy there is neither a toast nor a report, so the user isn't told of a
    // copy that didn't happen.
    if (!(await copyText(value))) return;
    toast($st('copy_Tips'));
    report('copy');
  };
  const share = async () => {
    // A failure counts as "dismissed", so it ends as quietly as a closed dialog and leaves no
    // unhandled rejection. The outcome "copied" passes both checks below: it shows the toast of
    // the copy button, yet is reported as "share".
    const outcome = await sendText(value).catch(() => 'dismissed');
    if (outcome === 'copied') toast($st('copy_Tips'));
    if (outcome !== 'dismissed') report('share');
  };
  // The link style comes last in the list, so a link gets size 13 in place of 16 but keeps the
  // weight and colour of the value.
  return (
    <View style={styles.row}>
      <Text style={styles.label}>
        {$st(kind === 'code' ? 'referral_program_my_code' : 'mine_invitation_link_title')}
      </Text>
      <Text selectable testID={referralIds[kind]} style={[styles.value, kind === 'link' && styles.link]}>
        {value}
      </Text>
      <View style={styles.buttons}>
        <PButton
          small
          type="cancelV2"
          style={styles.button}
          text={$st('referral_copy')}
          testID={referralIds.copy(kind)}
          onPress={copy}
        />
        <PButton
          small
          type="primary"
          style={styles.button}
          text={$st('referral_share')}
          testID={referralIds.share(kind)}
          onPress={share}
        />
      </View>
    </View>
  );
}

const HEIGHT = 220;

/** Rows with the user's own code and link. Nothing can be copied or sent before they are known. */
export function InvitationRows() {
  const styles = useStyle(createStyles);
  // The hook runs here at each render, whatever its state; the function inside gets the loaded
  // code and link.
  return (
    <Loaded of={useReferral()} height={HEIGHT}>
      {({ code, link }) => (
        <>
          <InvitationRow kind="code" value={code} />
          <HairLineDivider style={styles.line} />
          <InvitationRow kind="link" value={link} />
        </>
      )}
    </Loaded>
  );
}
