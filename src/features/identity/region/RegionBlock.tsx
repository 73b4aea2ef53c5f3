import { useEffect } from 'react';
import { filter, skip, timer } from 'rxjs';
import { $st } from '@/core/i18n/translate';
import { PageFocusManager } from '@/core/PageFocusManager';
import { CAN_EXIT, exitApp } from '@/platform/exitApp';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { ShowRootSheet } from '@/ui/sheets/ShowRootSheet';
import { SingleAlertView } from '@/ui/sheets/SingleAlertView';
import { useIPLimitSuspendedInner } from './locationHooks';

/** Keeps the sheet open: only its button leads on, and that closes the app or checks the region again. */
const stay = () => {};

/**
 * How long the progress shows after "check again" (ms), so that users who are still there see that something was done.
 */
const LOOKING_TIME = 1000;

/** Blocks the app while the user is in a region that the exchange doesn't serve. */
export function useIPLimitSuspended(): void {
  const [place, , lookAgain] = useIPLimitSuspendedInner();
  useEffect(() => {
    if (!place) return;
    const checkAgain = () => {
      lookAgain();
      ProgressHud.during(timer(LOOKING_TIME)).subscribe();
    };
    const sheet = ShowRootSheet({
      dismissOnPanDown: false,
      dismissOnBack: false,
      ofApp: true,
      content: () => (
        <SingleAlertView
          title={$st('app_serve_alert_title')}
          content={$st('app_use_locale_ip_limit', { region: place })}
          actions={[
            CAN_EXIT
              ? { text: $st('exit_app'), onPress: exitApp }
              : { text: $st('region_check_again'), onPress: checkAgain },
          ]}
          onDismiss={stay}
        />
      ),
    });
    // Checks the region again whenever the app comes back to the front: phones keep apps open for days, and users
    // travel. The first value only says that the app is in front now.
    const returns = PageFocusManager.instance.getPageFocusObservable().pipe(skip(1), filter(Boolean));
    const looking = returns.subscribe(lookAgain);
    return () => {
      looking.unsubscribe();
      sheet.destroy();
    };
  }, [place, lookAgain]);
}

export default function RegionBlock() {
  useIPLimitSuspended();
  return null;
}
