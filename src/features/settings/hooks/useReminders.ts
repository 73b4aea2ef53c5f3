import { useState } from 'react';
import { map, type Observable } from 'rxjs';
import { getHostConfig } from '@/core/host/HostConfig';
import { useOwnLive } from '@/core/useLive';
import { REMINDERS_PATH, type Reminder } from '@/lib/account/wireReminders';
import { followByReading } from '@/lib/common/follow';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expecting, mapOf, oneOf } from '@/lib/common/readers';
import { formatterToString } from '@/lib/trade/serverErrors/serviceError';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';

const readReminders = expecting(mapOf(oneOf(['open', 'close'] as const)));
type Reminders = ReturnType<typeof readReminders>;

const address = () => getHostConfig().reminderHost + REMINDERS_PATH;

const queryReminders = (): Observable<Reminders> =>
  ObservableUtils.getV2(address(), undefined, undefined, true).pipe(map(readReminders));

/** What the signed-in user is reminded of, and the way to change it. */
export function useReminders() {
  const reminders = useOwnLive('reminders', (reloads) =>
    followByReading({ name: 'reminders', read: queryReminders, reloads }),
  );
  // Shown until the service has told the same.
  const [chosen, setChosen] = useState<Reminders>({});
  const change = (reminder: Reminder, isOn: boolean) => {
    const choice: Reminders = { [reminder]: isOn ? 'open' : 'close' };
    setChosen(choice);
    ProgressHud.during(ObservableUtils.postV2(address(), choice, undefined, true)).subscribe({
      error: (error) => {
        setChosen({});
        toast(formatterToString(error));
        // The answer may have been lost on its way.
        reminders.reload();
      },
    });
  };
  const data = reminders.data && { ...reminders.data, ...chosen };
  return { ...reminders, data, change };
}
