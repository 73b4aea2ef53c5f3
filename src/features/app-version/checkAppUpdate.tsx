/*
 * Fetches the version file, reads the entry for this device and presents one of two sheets,
 * depending on whether the entry is newer than the app.
 */
import { map } from 'rxjs';
import { fetchConfigFile } from '@/core/config/remoteConfig';
import { AppConstants } from '@/core/constants/AppConstants';
import { expecting } from '@/lib/common/readers';
import { formatterToString } from '@/lib/trade/serverErrors/serviceError';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { type AppSheet, StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { AppVersionUpdate, UpdateDialog } from './UpdateDialog';
import { readVersionFile } from './versionFile';

/**
 * Passes on the file alone, so that the second parameter of `readVersionFile` keeps its default,
 * which is this device.
 */
const readNewest = expecting((file: unknown) => readVersionFile(file));

/** Tells the user whether there is a newer version of the app, and where to get it. */
export function checkAppUpdate({ present, dismissAll }: AppSheet): void {
  // An error thrown while reading the file ends in the same toast as a failed download.
  ProgressHud.during(fetchConfigFile('/zorvik_app_version_manual.json').pipe(map(readNewest))).subscribe({
    next: (entry) => {
      // Equal versions count as current: with 120 installed, an entry of 120 shows the
      // latest-version view and 121 the update.
      const isOld = Number(AppConstants.version) < entry.version_code;
      const view = isOld ? (
        <UpdateDialog entry={entry} onClose={dismissAll} />
      ) : (
        <AppVersionUpdate onClose={dismissAll} />
      );
      present(StackBottomSheetType.custom, view, []);
    },
    error: (error) => toast(formatterToString(error)),
  });
}
