import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useRouteParams } from '@/core/navigation/hooks';
import { identityScriptUrl } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { IdentityWebCheck } from '@/platform/identityWebCheck';
import { LeaveButton } from '@/ui/buttons/LeaveButton';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { Loaded } from '@/ui/loading/Loaded';

const createStyles = (theme: Theme) => StyleSheet.create({ page: { flex: 1, backgroundColor: theme.bg } });

/** The vendor's check as a web page. It has no result of its own: the page that opened it asks the service. */
export default function SumsubWebSdkPage() {
  const styles = useStyle(createStyles);
  const { getToken, title } = useRouteParams<'SumsubWebSdk'>();
  const [hasFailed, setFailed] = useState(false);
  const insets = useSafeAreaInsets();
  return (
    <View style={[styles.page, { paddingTop: insets.top, paddingBottom: insets.bottom }]}>
      <NavigationHeader title={title} />
      {/* A reload in the browser loses `getToken`, without which the check can't begin: the user can only leave. */}
      {getToken ? (
        <Loaded of={{ data: hasFailed ? undefined : getToken, failure: hasFailed, reload: () => setFailed(false) }}>
          {() => (
            <IdentityWebCheck scriptUrl={identityScriptUrl()} getToken={getToken} onFailed={() => setFailed(true)} />
          )}
        </Loaded>
      ) : (
        <LeaveButton />
      )}
    </View>
  );
}
