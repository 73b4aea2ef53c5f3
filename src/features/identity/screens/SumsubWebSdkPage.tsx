import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { identityScriptUrl } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { HAS_CARD_FIELDS } from '@/platform/cardFields';
import { IdentityWebCheck } from '@/platform/identityWebCheck';
import { LeaveButton } from '@/ui/buttons/LeaveButton';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { ListNotice } from '@/ui/lists/ListNotice';
import { Loaded } from '@/ui/loading/Loaded';

const createStyles = (theme: Theme) => StyleSheet.create({ page: { flex: 1, backgroundColor: theme.bg } });

function CardCheck() {
  const $st = useStr();
  const { getToken } = useRouteParams<'SumsubWebSdk'>();
  const [hasFailed, setFailed] = useState(false);
  // In a browser, the vendor's page can't take a picture: its frame keeps it away from the app's tokens, and so has no
  // storage and no camera.
  if (!HAS_CARD_FIELDS) return <ListNotice text={$st('card_check_only_on_phones')} />;
  // A reload in the browser loses `getToken`, without which the check can't begin: the user can only leave.
  if (!getToken) return <LeaveButton />;
  return (
    <Loaded of={{ data: hasFailed ? undefined : getToken, failure: hasFailed, reload: () => setFailed(false) }}>
      {() => <IdentityWebCheck scriptUrl={identityScriptUrl()} getToken={getToken} onFailed={() => setFailed(true)} />}
    </Loaded>
  );
}

/** The vendor's check as a web page. It has no result of its own: the page that opened it asks the service. */
export default function SumsubWebSdkPage() {
  const styles = useStyle(createStyles);
  const { title } = useRouteParams<'SumsubWebSdk'>();
  const insets = useSafeAreaInsets();
  return (
    <View style={[styles.page, { paddingTop: insets.top, paddingBottom: insets.bottom }]}>
      <NavigationHeader title={title} />
      <CardCheck />
    </View>
  );
}
