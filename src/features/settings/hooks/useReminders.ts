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
  ObservableUtils.getV2(address(), undefined, undefined, true).pipe(map((answer) => readReminders(answer ?? {})));

/** Reads which reminders the signed-in user has switched on, and changes them. */
export function useReminders() {
  const reminders = useOwnLive('reminders', (reloads) =>
    followByReading({ name: 'reminders', read: queryReminders, reloads }),
  );
  // Changes of the user, shown in place of what the service told before.
  const [chosen, setChosen] = useState<Reminders>({});
  const change = (reminder: Reminder, isOn: boolean) => {
    const choice: Reminders = { [reminder]: isOn ? 'open' : 'close' };
    setChosen(choice);
    ProgressHud.during(ObservableUtils.postV2(address(), choice, undefined, true)).subscribe({
      error: (error) => {
        setChosen({});
        toast(formatterToString(error));
        // The service may have made the change, if only its answer was lost.
        reminders.reload();
      },
    });
  };
  const data = reminders.data && { ...reminders.data, ...chosen };
  return { ...reminders, data, change };
}
