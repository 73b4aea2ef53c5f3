export const usdHistoryIds = {
  channel: 'usdHistory.channel',
  status: 'usdHistory.status',
  /** Notice about payments that couldn't be read. A press tries again. */
  missing: 'usdHistory.missing',
  move: (id: string) => `usdHistory.move.${id}`,
  sendProof: 'usdHistory.sendProof',
};
