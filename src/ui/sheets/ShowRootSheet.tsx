import type { ReactElement } from 'react';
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
}

/**
 * A sheet above everything, whatever else is open. Several can be open; each closes only itself. A tap beside it does
 * nothing: these are warnings.
 */
export function ShowRootSheet(options: RootSheetOptions): Sibling {
  const { content, snapPoints, dismissOnPanDown, dismissOnBack = true, onLeave } = options;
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
  const layer = showLayer(sheet, { level: Level.dialog, leaveTime: SHEET_LEAVE_TIME });
  return layer;
}
