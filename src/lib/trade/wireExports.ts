/** States of the last file that the user ordered. */
export const ExportRecordStatus = { none: 0, processing: 1, finish: 2, invalid: 3 } as const;
export type ExportRecordStatus = (typeof ExportRecordStatus)[keyof typeof ExportRecordStatus];

export const EXPORT_PATHS = { record: '/export_transaction/record/', apply: '/export_transaction/apply/' } as const;

/** The user's last ordered file. Times are seconds since the epoch. */
export interface WireExportRecord {
  /** Number of files that the user may still order. */
  remain_num: number;
  export_record?: { status: ExportRecordStatus; create_time: number; expire_time: number; path?: string };
}

/**
 * Path of the wallet service of the first edition, which keeps the history from before the account moved to this
 * edition.
 */
export const EARLIER_WALLET_PATH = '/apis/wapi/v1';
/** Path at which the sandbox stands in for the first edition. */
export const TEST_EARLIER_HOST = '/first-edition';

/** Word in the `data` of a refusal: the user sold nothing in that year. */
export const NO_TAX_FIGURES = 'TAX_REPORT_TAX_INFO_NOT_FOUND';
