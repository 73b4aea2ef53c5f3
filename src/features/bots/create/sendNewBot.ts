import { defer, firstValueFrom } from 'rxjs';
import { ProgressHud } from '@/ui/overlays/ProgressHud';

/**
 * Runs the `createBot` of a form while the page waits. Answers whether there is a bot; without one, the user has been
 * told why.
 */
export const sendNewBot = (create: () => Promise<unknown>): Promise<boolean> =>
  firstValueFrom(ProgressHud.during(defer(create))).then(
    () => true,
    () => false,
  );
