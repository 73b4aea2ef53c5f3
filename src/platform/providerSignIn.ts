/** How a sign-in window of Apple or Google was left. Any other end is an error with a `code`. */
export type ProviderAnswer =
  | { kind: 'identity'; idToken: string; email: string }
  | { kind: 'cancelled' }
  /** The provider vouches for nobody. */
  | { kind: 'refused' };

export interface GoogleClientIds {
  web: string;
  ios: string;
}
