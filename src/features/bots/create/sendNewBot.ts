import { defer, firstValueFrom } from 'rxjs';
import { ProgressHud } from '@/ui/overlays/ProgressHud';

/** For the `createBot` of a form: the page waits for it. Answers whether there is a bot; the user has been told why not. */
export const sendNewBot = (create: () => Promise<unknown>): Promise<boolean> =>
  firstValueFrom(ProgressHud.during(defer(create))).then(
    () => true,
    () => false,
  );
