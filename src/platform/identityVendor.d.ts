/** Types of the functions that the app uses of the identity vendor's package, which comes without types. */
declare module '@sumsub/react-native-mobilesdk-module' {
  export interface VendorEvents {
    onStatusChanged: (event: { newStatus: string }) => void;
    onLog: (event: { message: string }) => void;
    onEvent: (event: { eventType: string; payload: unknown }) => void;
  }

  interface Check {
    launch(): Promise<{ status: string; actionResult?: { answer?: string } }>;
    dismiss(): void;
  }

  interface Builder {
    withHandlers(handlers: VendorEvents): Builder;
    withDebug(debug: boolean): Builder;
    withLocale(locale: string): Builder;
    build(): Check;
  }

  const vendor: {
    reset(): void;
    init(accessToken: string, tokenExpirationHandler: () => Promise<string>): Builder;
  };
  export default vendor;
}
