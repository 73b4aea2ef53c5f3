export const copyIds = {
  /** On HOME: "copy" or "rank". */
  tab: (name: string) => `copy.tab.${name}`,
  period: (name: string) => `copy.period.${name}`,
  /** In the list and in the ranking. */
  card: (id: string) => `copy.card.${id}`,
  rank: (id: string) => `copy.rank.${id}`,
  headline: 'copy.headline',
};
