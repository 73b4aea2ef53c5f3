/** Page that the user gets to after signing in; without a name, the page that was open before. */
export interface WayOn {
  backRouterName?: string;
  /** Parameters of the page `backRouterName`. */
  backRouterParams?: object;
}

/** Picks the page to go on to out of the parameters that another page was opened with. */
export const wayOnOf = ({ backRouterName, backRouterParams }: WayOn): WayOn => ({ backRouterName, backRouterParams });
