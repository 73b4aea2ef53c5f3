/*
 * Invites the user to the identity check from inside another page. One hook yields either a
 * function that starts the check or a falsy value, and that single value decides both whether the
 * banner shows and what its button does. A second hook supplies the text and the button label,
 * while the title stays fixed. The smaller link below the text goes elsewhere: it opens a web page
 * through the webview route.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { webPage } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { identityIds } from '../testIds';
import { useCheckNotice } from '../useCheckNotice';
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
  /** Name of the page with the banner, for the reports. */
  pageName: string;
  style?: StyleProp<ViewStyle>;
}

/** Banner that leads to the identity check until the user has passed it. */
export function KycEntryBanner({ pageName, style }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The button calls `verify()` without options, unlike `KycVerifyPrompt`, which passes
  // `autoStart`.
  const verify = useKYCToDo(pageName);
  // The keys passed in are the banner's own wording. What gets rendered is the pair that comes
  // back, so the JSX below must use `text` and `action`, not the literal keys.
  const { text, action } = useCheckNotice({ text: 'kyc_banner_text', action: 'kyc_banner_verify' });
  // This return has to stay below the hooks. React needs the same hooks in the same order on each
  // render, and one placed after it would be skipped as soon as `verify` turns falsy.
  if (!verify) return null;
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
      <PButton type="primary" text={$st(action)} testID={identityIds.verify} small onPress={() => verify()} />
    </View>
  );
}
