import type { Region } from './region/regions';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    KYCLevelOneApplyUS: undefined;
    /** `autoStart` begins the next step at once. */
    KycResultPage: { autoStart?: boolean } | undefined;
    KYCLevelTwoResult: undefined;
    KYCTutorial: undefined;
    StateCodePage: { countryCode: string; selectItem?: Region; onChange: (region: Region) => void };
  }
}
