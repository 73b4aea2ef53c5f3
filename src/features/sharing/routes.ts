import type { ShareData } from './ShareData';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /**
     * Page that shares a picture. `picture` is the address of a finished one. If the data changes while it is shown, it
     * needs a page of its own with `SharePage`.
     */
    Share: { data?: ShareData; picture?: string };
  }
}
