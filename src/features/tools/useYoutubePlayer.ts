/*
 * Opens the player page by navigation; the hook returns one module-level function, so its identity
 * is stable between renders.
 */
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName, type RouteParams } from '@/core/navigation/routes';

type Params = RouteParams['YoutubePlayer'];

const open = (params: Params): void => navigate(MainRouterName.YoutubePlayer, { ...params });

/** Opens a video inside the app. */
export const useYoutubePlayer = (): ((params: Params) => void) => open;
