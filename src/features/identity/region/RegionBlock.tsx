import { useEffect } from 'react';
import { $st } from '@/core/i18n/translate';
import { exitApp } from '@/platform/exitApp';
import { ShowRootSheet } from '@/ui/sheets/ShowRootSheet';
import { SingleAlertView } from '@/ui/sheets/SingleAlertView';
import { useIPLimitSuspendedInner } from './locationHooks';

/** Nothing but its button leads out of the sheet, and that leads out of the app. */
const stay = () => {};

/** Shuts the app for as long as the user is where the exchange isn't offered. */
export function useIPLimitSuspended(): void {
  const [place] = useIPLimitSuspendedInner();
  useEffect(() => {
    if (!place) return;
    const sheet = ShowRootSheet({
      dismissOnPanDown: false,
      dismissOnBack: false,
      content: () => (
        <SingleAlertView
          title={$st('app_serve_alert_title')}
          content={$st('app_use_locale_ip_limit', { region: place })}
          actions={[{ text: $st('exit_app'), onPress: exitApp }]}
          onDismiss={stay}
        />
      ),
    });
    return () => sheet.destroy();
  }, [place]);
}

export default function RegionBlock() {
  useIPLimitSuspended();
  return null;
}
