/** The way in which the user left the sign-in window of Apple or Google. Any other end is an error with a `code`. */
export type ProviderAnswer =
  | { kind: 'identity'; idToken: string; email: string }
  | { kind: 'cancelled' }
  /** The provider confirmed no identity. */
  | { kind: 'refused' };

export interface GoogleClientIds {
  web: string;
  ios: string;
}
