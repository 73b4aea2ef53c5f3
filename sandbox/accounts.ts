export interface Account {
  readonly userId: string;
  email: string;
  phone: string;
}
