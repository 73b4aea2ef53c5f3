export const conditionalIds = {
  /** A field of a form, by its name. */
  field: (name: string) => `conditional-${name}`,
  /** Text that says what the order will do. */
  plan: 'conditional-plan',
  trailing: 'conditional-trailing-switch',
  /** A price on a card that was set for the order: "buy", "trigger" or "stop". */
  price: (name: string) => `conditional-price-${name}`,
  filled: 'conditional-filled',
  /** Average price of a finished order. */
  average: 'conditional-average',
  total: 'conditional-total',
  status: 'conditional-status',
  bought: 'conditional-bought',
  sold: 'conditional-sold',
};
