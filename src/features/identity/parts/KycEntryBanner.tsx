import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useKycData } from '@/core/account/kycData';
import { isUnderReview } from '@/core/account/kycStatus';
import { webPage } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { MessageKey } from '@/locales/en';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { wasRefused } from '../standing';
import { identityIds } from '../testIds';
import { useKYCToDo } from '../useKYCDirect';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    banner: {
      marginBottom: 12,
      padding: 14,
      borderRadius: 10,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      backgroundColor: theme.isLight ? '#FFF1EA' : '#17191C',
    },
    texts: { flex: 1 },
    title: { fontSize: 17, lineHeight: 24, fontWeight: '500', color: theme.accent },
    text: { marginTop: 2, fontSize: 11, lineHeight: 15, color: theme.accentSub },
    more: { marginTop: 4, flexDirection: 'row', alignItems: 'center' },
    moreText: { fontSize: 11, lineHeight: 15, color: theme.accent },
  });

interface Props {
  /** Where it stands, for the reports. */
  pageName: string;
  style?: StyleProp<ViewStyle>;
}

/** Leads people to the identity check until they have passed it. */
export function KycEntryBanner({ pageName, style }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const verify = useKYCToDo(pageName);
  const data = useKycData();
  const isReviewing = isUnderReview(data ?? undefined);
  const isRefused = data !== null && wasRefused(data);
  if (!verify) return null;
  let text: MessageKey = isRefused ? 'kyc_banner_refused' : 'kyc_banner_text';
  if (isReviewing) text = 'kyc_banner_reviewing';
  return (
    <View style={[styles.banner, style]} testID={identityIds.banner}>
      <Icon name="idCard" size={36} color={theme.primary} />
      <View style={styles.texts}>
        <Text style={styles.title}>{$st('kyc_banner_title')}</Text>
        <Text style={styles.text}>{$st(text)}</Text>
        <TouchableOpacity
          hitSlop={8}
          style={styles.more}
          onPress={() => navigate(MainRouterName.webview, { url: webPage('/newbie-rewards') })}
        >
          <Text style={styles.moreText}>{$st('kyc_banner_more')}</Text>
          <Icon name="chevronRight" size={12} color={theme.accent} />
        </TouchableOpacity>
      </View>
      <PButton
        type="primary"
        text={$st(isReviewing || isRefused ? 'kyc_banner_details' : 'kyc_banner_verify')}
        testID={identityIds.verify}
        small
        onPress={() => verify()}
      />
    </View>
  );
}
