export const adjustIds = {
  /** What a grid lacks for its new range. */
  shortfall: 'grid-adjust-shortfall',
  addition: 'grid-adjust-addition',
  option: (choice: 'own' | 'advised') => `grid-adjust-${choice}`,
  /** What is bought or sold at once. */
  trade: 'grid-adjust-trade',
};
