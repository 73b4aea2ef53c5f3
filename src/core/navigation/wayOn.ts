/** Page that the user gets to after signing in; without a name, the page that was open before. */
export interface WayOn {
  backRouterName?: string;
  /** Parameters of the page `backRouterName`. */
  backRouterParams?: object;
}

/** Takes the page for afterwards out of all the parameters that a page was opened with. */
export const wayOnOf = ({ backRouterName, backRouterParams }: WayOn): WayOn => ({ backRouterName, backRouterParams });
