import { firstValueFrom } from 'rxjs';
import { MainTabRouterName } from '@/core/navigation/routes';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';

/** The tab that the app opens first: the user's choice, read before the tab bar is drawn. */
export const initialRouteNameInfo: { main: string } = { main: MainTabRouterName.ZORVIK };

export async function readInitialRoute(): Promise<void> {
  initialRouteNameInfo.main = await firstValueFrom(LocalStorageManager.getAppDefaultTab());
}
