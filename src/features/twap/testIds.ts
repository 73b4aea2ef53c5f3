export const twapIds = {
  /** A field of the form, by its name. */
  field: (name: string) => `twap-form-${name}`,
  /** What the pieces come to. */
  plan: 'twap-plan',
  /** Of a card. */
  pieces: 'twap-pieces',
  next: 'twap-next',
};
