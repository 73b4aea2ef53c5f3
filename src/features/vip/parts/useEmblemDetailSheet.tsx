/*
 * Explains a fee level or a rebate level in a sheet. The hook picks the buttons by the kind of
 * level, while the content component looks up the texts itself when it is rendered. An undefined
 * type counts as a fee level throughout, because isRebate is false for it.
 */
import { StyleSheet, View } from 'react-native';
import { RebateLevel } from '@/core/account/membershipLevels';
import { useAccountInfo } from '@/core/account/useAccount';
import { getCheckPairListUrl } from '@/core/i18n/articles';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { ArticleLink } from '@/ui/text/ArticleLink';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { getUserVipDesc, getUserVipTitle } from '../levelTexts';
import { rebateTexts } from '../rebateTexts';
import { EmblemImage, type EmblemType, isRebate } from './EmblemImage';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { alignItems: 'center', gap: 12, paddingTop: 20 },
    text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.accentSub },
    link: { alignSelf: 'center' },
  });

function EmblemDetail({ type }: { type: EmblemType | undefined }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const locale = useLocale();
  const { rebateLevel } = useAccountInfo();
  // The user's own rebateLevel matters only for rebate0, whose text names the next level and the
  // invitations it takes. For an unknown fee level both texts are empty, which leaves the emblem
  // and the general hint.
  const { title, text } = isRebate(type)
    ? rebateTexts($st, type, rebateLevel)
    : { title: getUserVipTitle($st, type), text: getUserVipDesc($st, type) };
  return (
    <View style={styles.body}>
      <EmblemImage type={type} width={106} height={123} />
      {title && <CenterTitleText text={title} />}
      {text && <Text style={styles.text}>{text}</Text>}
      {!isRebate(type) && <Text style={styles.text}>{$st('zorvik_vip_check_detail_desc')}</Text>}
      {isRebate(type) && type !== RebateLevel.rebate0 && (
        <ArticleLink text={$st('check_trading_pairs')} url={getCheckPairListUrl(locale)} style={styles.link} />
      )}
    </View>
  );
}

/** Opens a sheet that explains a level, and leads to what the user can do to reach a higher one. */
export function useEmblemDetailSheet(): (type: EmblemType | undefined) => void {
  const $st = useStr();
  const { open } = useSheetWithUI();
  return (type) => {
    const getContent = () => <EmblemDetail type={type} />;
    // A rebate level above the lowest gets a single button that just closes the sheet. Its content
    // has the link to the trading pairs instead.
    if (isRebate(type) && type !== RebateLevel.rebate0) {
      open({ getContent, okText: $st('button_ok'), onOk: (sheet) => sheet.onClose() });
      return;
    }
    // What is left is rebate0, which leads to the invitations, and the fee levels, known or not,
    // which lead to the VIP status page.
    const [okText, page] = isRebate(type)
      ? ([$st('emblem_details'), MainRouterName.InvitationChannel] as const)
      : ([$st('button_transactions'), MainRouterName.VipStatusDetail] as const);
    open({
      getContent,
      cancelText: $st('trade_got_it'),
      okText,
      onCancel: (sheet) => sheet.onClose(),
      // Closes the sheet before navigating, so that it isn't left open over the new page.
      onOk: (sheet) => {
        sheet.onClose();
        navigate(page);
      },
    });
  };
}
