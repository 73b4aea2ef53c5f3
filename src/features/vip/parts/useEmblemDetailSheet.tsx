import { StyleSheet, View } from 'react-native';
import type { MembershipInfo } from '@/core/account/membershipLevels';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { getUserVipDesc, getUserVipTitle } from '../levelTexts';
import { EmblemImage } from './EmblemImage';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { alignItems: 'center', gap: 12, paddingTop: 20 },
    text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.accentSub },
  });

function EmblemDetail({ type }: { type: MembershipInfo }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.body}>
      <EmblemImage type={type} width={106} height={123} />
      <CenterTitleText text={getUserVipTitle($st, type)} />
      <Text style={styles.text}>{getUserVipDesc($st, type)}</Text>
      <Text style={styles.text}>{$st('zorvik_vip_check_detail_desc')}</Text>
    </View>
  );
}

/** Explains a fee level, and leads to all of them. */
export function useEmblemDetailSheet(): (type: MembershipInfo) => void {
  const $st = useStr();
  const { open } = useSheetWithUI();
  return (type) =>
    open({
      getContent: () => <EmblemDetail type={type} />,
      cancelText: $st('trade_got_it'),
      okText: $st('button_transactions'),
      onCancel: (sheet) => sheet.onClose(),
      onOk: (sheet) => {
        sheet.onClose();
        navigate(MainRouterName.VipStatusDetail);
      },
    });
}
