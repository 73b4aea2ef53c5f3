/** Where a user goes on after signing in; without a name, back to the page that was open before. */
export interface WayOn {
  backRouterName?: string;
  /** What that page is opened with. */
  backRouterParams?: object;
}

/** The way on among other things that a page was opened with. */
export const wayOnOf = ({ backRouterName, backRouterParams }: WayOn): WayOn => ({ backRouterName, backRouterParams });
