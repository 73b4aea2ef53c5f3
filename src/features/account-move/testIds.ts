export const moveIds = {
  guide: 'account-move-guide',
  /** Tip on the ACCOUNT tab that starts the move. `earlierOrders` takes its place after the move. */
  invitation: 'account-move-invitation',
  earlierOrders: 'account-move-earlier-orders',
};
