/** How the file that was asked for last stands. */
export const ExportRecordStatus = { none: 0, processing: 1, finish: 2, invalid: 3 } as const;
export type ExportRecordStatus = (typeof ExportRecordStatus)[keyof typeof ExportRecordStatus];

export const EXPORT_PATHS = { record: '/export_transaction/record/', apply: '/export_transaction/apply/' } as const;

/** Times are seconds since the epoch. */
export interface WireExportRecord {
  /** Files that the account may still ask for. */
  remain_num: number;
  export_record?: { status: ExportRecordStatus; create_time: number; expire_time: number; path?: string };
}

/** What went on before the account came to this edition is with the services of the first one. */
export const EARLIER_WALLET_PATH = '/apis/wapi/v1';
/** Where the sandbox has that edition. */
export const TEST_EARLIER_HOST = '/first-edition';

/** In `data` of a refusal: nothing was sold in the year. */
export const NO_TAX_FIGURES = 'TAX_REPORT_TAX_INFO_NOT_FOUND';
