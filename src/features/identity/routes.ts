import type { Region } from './region/regions';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    KYCLevelOneApplyUS: undefined;
    /** First step of the identity check by phone. `shouldLevel` is the level that the page before needs. */
    KYC_LEVEL_ONE_APPLY: { shouldLevel?: number } | undefined;
    /** Result of the identity check. `autoStart` begins the user's next step at once. */
    KycResultPage: { autoStart?: boolean } | undefined;
    KYCLevelTwoResult: undefined;
    SumsubWebSdk: { getToken: () => Promise<string>; title?: string };
    KYCTutorial: undefined;
    StateCodePage: { countryCode: string; selectItem?: Region; onChange: (region: Region) => void };
    ProvincePicker:
      | {
          /** Code of the region that was chosen before. */
          selectItem?: string;
          onChoose?: (region: Region) => void;
          filterItems?: (region: Region) => boolean;
          /** Regions that follow the US states in the list. */
          addonItems?: readonly Region[];
        }
      | undefined;
  }
}
