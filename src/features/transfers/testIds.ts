export const transferIds = {
  maintenance: 'transfer-maintenance',
};
