export const twapIds = {
  /** A field of the form, by its name. */
  field: (name: string) => `twap-form-${name}`,
  /** Total amount of all pieces, and how long they take. */
  plan: 'twap-plan',
  /** Number of pieces, on a card. */
  pieces: 'twap-pieces',
  next: 'twap-next',
};
