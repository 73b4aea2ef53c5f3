export const adjustIds = {
  /** Money that a grid lacks for its new range. */
  shortfall: 'grid-adjust-shortfall',
  addition: 'grid-adjust-addition',
  option: (choice: 'own' | 'advised') => `grid-adjust-${choice}`,
  /** Coins that are bought or sold at once. */
  trade: 'grid-adjust-trade',
};
