import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { type Referral, useReferral } from '@/core/referral/useReferral';
import { ReportUtils } from '@/core/reports/ReportUtils';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { copyText } from '@/platform/clipboard';
import { sendText } from '@/platform/sendText';
import { PButton } from '@/ui/buttons/PButton';
import { Icon } from '@/ui/icons/Icon';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { linearGradient } from '@/ui/layout/linearGradient';
import { Loaded } from '@/ui/loading/Loaded';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { referralIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { borderRadius: 16, overflow: 'hidden', backgroundColor: theme.card },
    banner: { minHeight: 116, padding: 20, flexDirection: 'row', alignItems: 'center', gap: 12 },
    words: { flex: 1, gap: 4 },
    title: { fontSize: 22, lineHeight: 28, fontWeight: '700', color: '#FFFFFF' },
    text: { fontSize: 13, lineHeight: 18, color: '#FFFFFF' },
    gift: { width: 72, height: 72, borderRadius: 36, alignItems: 'center', justifyContent: 'center' },
    light: { backgroundColor: '#FFFFFF2E' },
    row: { paddingHorizontal: 16, paddingVertical: 14, gap: 10 },
    label: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    value: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    link: { fontSize: 13, lineHeight: 18 },
    line: { marginHorizontal: 16 },
    buttons: { flexDirection: 'row', gap: 10 },
    button: { flex: 1 },
  });

/** Something that people hand to a friend, and the two ways to do it. */
function InvitationRow({ kind, value }: { kind: keyof Referral; value: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const report = (action: string) => ReportUtils.reportInviteShare(`referral_${kind}`, action, '');
  const copy = async () => {
    if (!(await copyText(value))) return;
    toast($st('copy_Tips'));
    report('copy');
  };
  const share = async () => {
    const outcome = await sendText(value).catch(() => 'dismissed');
    if (outcome === 'copied') toast($st('copy_Tips'));
    if (outcome !== 'dismissed') report('share');
  };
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

const ROWS = 220;

/** The user's own code and link. Nothing can be copied or sent before they are known. */
export function InvitationCard() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const referral = useReferral();
  return (
    <View style={styles.card}>
      <View style={[styles.banner, linearGradient('110deg', theme.colorPrimary, '#FF9A3D')]}>
        <View style={styles.words}>
          <Text style={styles.title}>{$st('referral_banner_title')}</Text>
          <Text style={styles.text}>{$st('referral_banner_text')}</Text>
        </View>
        <View style={[styles.gift, styles.light]}>
          <Icon name="gift" size={40} color="#FFFFFF" />
        </View>
      </View>
      <Loaded of={referral} height={ROWS}>
        {({ code, link }) => (
          <>
            <InvitationRow kind="code" value={code} />
            <HairLineDivider style={styles.line} />
            <InvitationRow kind="link" value={link} />
          </>
        )}
      </Loaded>
    </View>
  );
}
