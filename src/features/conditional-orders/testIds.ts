export const conditionalIds = {
  /** A field of a form, by its name. */
  field: (name: string) => `conditional-${name}`,
  /** What the order will do, in words. */
  plan: 'conditional-plan',
  trailing: 'conditional-trailing-switch',
  /** Of a card: a price that was set, by its name. */
  price: (name: string) => `conditional-price-${name}`,
  filled: 'conditional-filled',
  /** What a finished order has brought. */
  average: 'conditional-average',
  total: 'conditional-total',
  status: 'conditional-status',
  bought: 'conditional-bought',
  sold: 'conditional-sold',
};
