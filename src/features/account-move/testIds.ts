export const moveIds = {
  guide: 'account-move-guide',
  /** On the ACCOUNT tab. */
  invitation: 'account-move-invitation',
  earlierOrders: 'account-move-earlier-orders',
};
