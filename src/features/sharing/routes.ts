import type { ShareData } from './ShareData';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** `picture`: the address of one that is ready. Whatever changes while it is shown has a page of its own, with `SharePage`. */
    Share: { data?: ShareData; picture?: string };
  }
}
