import type { ReactElement } from 'react';
import { onSignOut } from '@/core/account/signedInUser';
import { Level, type Sibling, showLayer } from '../overlays/RootLayer';
import { BottomSheet, SHEET_LEAVE_TIME } from './BottomSheet';
import type { SnapPoint } from './sheetStops';

interface RootSheetOptions {
  /** Draws the content of the sheet. The content closes the sheet by calling `onDismiss`. */
  content: (onDismiss: () => void) => ReactElement;
  snapPoints?: readonly SnapPoint[];
  dismissOnPanDown?: boolean;
  /** Whether the back button closes the sheet. False for a notice that blocks the app. */
  dismissOnBack?: boolean;
  /** Called when the user leaves by a drag or the back button, without pressing a button of the sheet. */
  onLeave?: () => void;
  /**
   * Whether the sheet is about the app, whatever page is open. Other sheets are hidden while their page is, and close
   * at the sign-out.
   */
  ofApp?: boolean;
}

/**
 * Shows a sheet above the page and everything that lies over it. Several can be open, and each closes only itself. A
 * tap beside the sheet does nothing, since these sheets are warnings.
 */
export function ShowRootSheet(options: RootSheetOptions): Sibling {
  const { content, snapPoints, dismissOnPanDown, dismissOnBack = true, onLeave, ofApp = false } = options;
  const close = () => layer.destroy();
  const leave = () => {
    close();
    onLeave?.();
  };
  const sheet = (
    <BottomSheet
      snapPoints={snapPoints}
      dismissOnPanDown={dismissOnPanDown}
      enableContentPanningGesture={false}
      closesByTap={false}
      onClose={leave}
      onBack={() => {
        if (dismissOnBack) leave();
        return true;
      }}
    >
      {content(close)}
    </BottomSheet>
  );
  const unfollow = ofApp ? undefined : onSignOut(leave);
  const layer = showLayer(sheet, { level: Level.dialog, leaveTime: SHEET_LEAVE_TIME, ofApp, onGone: unfollow });
  return layer;
}
