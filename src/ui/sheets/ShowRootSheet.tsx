import type { ReactElement } from 'react';
import { onSignOut } from '@/core/account/signedInUser';
import { Level, type Sibling, showLayer } from '../overlays/RootLayer';
import { BottomSheet, SHEET_LEAVE_TIME } from './BottomSheet';
import type { SnapPoint } from './sheetStops';

interface RootSheetOptions {
  /** Draws what the sheet holds; that closes it by calling `onDismiss`. */
  content: (onDismiss: () => void) => ReactElement;
  snapPoints?: readonly SnapPoint[];
  dismissOnPanDown?: boolean;
  /** False for notices that block the app. */
  dismissOnBack?: boolean;
  /** Runs when people leave by a drag or the back button, in place of a button's answer. */
  onLeave?: () => void;
  /** Tells of the app, whatever page is open. Others wait with their page, and end with the sign-in. */
  ofApp?: boolean;
}

/**
 * A sheet above the page and whatever lies over that. Several can be open; each closes only itself. A tap beside it does
 * nothing: these are warnings.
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
