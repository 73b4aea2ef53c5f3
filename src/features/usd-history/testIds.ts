export const usdHistoryIds = {
  channel: 'usdHistory.channel',
  status: 'usdHistory.status',
  move: (id: string) => `usdHistory.move.${id}`,
  sendProof: 'usdHistory.sendProof',
};
