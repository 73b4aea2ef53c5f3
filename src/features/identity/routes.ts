import type { Region } from './region/regions';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    KYCLevelOneApplyUS: undefined;
    /** `shouldLevel` is what the page before needs. */
    KYC_LEVEL_ONE_APPLY: { shouldLevel?: number } | undefined;
    /** `autoStart` begins the next step at once. */
    KycResultPage: { autoStart?: boolean } | undefined;
    KYCLevelTwoResult: undefined;
    SumsubWebSdk: { getToken: () => Promise<string>; title?: string };
    KYCTutorial: undefined;
    StateCodePage: { countryCode: string; selectItem?: Region; onChange: (region: Region) => void };
    ProvincePicker:
      | {
          /** The code of the region chosen so far. */
          selectItem?: string;
          onChoose?: (region: Region) => void;
          filterItems?: (region: Region) => boolean;
          /** Follow the US list. */
          addonItems?: readonly Region[];
        }
      | undefined;
  }
}
